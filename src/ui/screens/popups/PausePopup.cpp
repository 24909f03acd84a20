#include "ui/screens/popups/PausePopup.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/flow/Tween.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"

void PausePopup::OnFrame() {
    auto& popup = *Owner().Find<Popup>();
    if (!callback) return;  // the player is on his way home
    if (popup.WasChosen("Pause"))
        HandlePlay();
    else if (popup.WasChosen("Cancel"))
        ShowHomeConfirm();
}

void PausePopup::HandlePlay() {
    if (callback) Owner().Find<Popup>()->Close([callback = callback] { callback("play"); });
}

void PausePopup::HandleHomeSure() {
    if (auto answer = std::exchange(callback, {})) answer("home");  // the window stays until the menu comes
}

void PausePopup::HandleMute() {
    auto& settings = *Runtime::PlayerState().settingsData;
    settings.isMusicOn = settings.isSFXOn = !settings.isMusicOn;
    auto& sounds = Runtime::SoundsManager().Gameplay;
    sounds.ToggleMusicVolume(settings.isMusicOn);
    sounds.ToggleFxVolume(settings.isSFXOn);
    ShowSound();
}

void PausePopup::ShowSound() {
    soundIcon->icon = Runtime::PlayerState().settingsData->isMusicOn ? soundOffSprite : soundOnSprite;
}

void PausePopup::ShowHomeConfirm() {
    auto& question = *confirmHomeGroup;
    question.Owner().SetActive(true);
    TweenTo(question, question.opacity, 1, 0.2f);
}

void PausePopup::HideHomeConfirm() {
    auto& question = *confirmHomeGroup;
    TweenTo(question, question.opacity, 0, 0.2f).OnComplete([&question] { question.Owner().SetActive(false); });
}

void GameSceneManager::ShowPause(std::function<void(const std::string&)> callback) {
    OpenPopup<PausePopup>("Pause", [&](PausePopup& popup) { popup.callback = std::move(callback); });
}
