#include "ui/screens/popups/Popup.h"

#include "core/GameSceneManager.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "engine/ui/controls/InputField.h"
#include "engine/world/Scenes.h"
#include "sound/SoundsManager.h"
#include "ui/screens/popups/Shortcut.h"

constexpr float fadeSeconds = 0.2f;

static std::vector<Popup*> openPopups;  // the last one is the topmost; a popup is removed when it is disabled

Popup* Popup::Top() {
    return openPopups.empty() ? nullptr : openPopups.back();
}

// ---- opening

void Popup::OnEnable() {
    openPopups.push_back(this);
    if (stopsClock) standstill.emplace();
    isClosing = false;
    keysAfter = Engine::Time().Frame();
    Engine::Ui().pointer.Select(nullptr);
    Run(Announce());
    auto* all = Owner().Find<FadeGroup>();
    if (all) all->hits = true;
    if (!spring) return;
    if (all) TweenTo(*all, all->opacity, 1, fadeSeconds).From(0);
    if (window) ScaleTo(*window, 1, 0.3f).From(glm::vec3(0.75f)).Ease(Ease::OutBack);
}

/// Plays the sound of opening at the end of the frame: a popup that is only loaded in advance is disabled by then, and
/// stays silent.
Routine Popup::Announce() {
    co_await EndOfFrame();
    auto* sounds = SoundsManager::Find();
    if (!sounds) co_return;
    sounds->PlaySoundByName("PopupOpen");
    sounds->UI.EnterPause();
}

// ---- keys

bool Popup::WasChosen(std::string_view button) const {
    return Engine::Input().WasChosen(button) && Top() == this && !isClosing && Engine::Time().Frame() > keysAfter &&
           !Engine::Ui().pointer.IsBlocked();
}

void Popup::OnFrame() {
    bool submits = WasChosen("Submit");
    if (!submits && !WasChosen("Cancel")) return;
    auto& pointer = Engine::Ui().pointer;
    if (auto* field = pointer.Selected() ? pointer.Selected()->Find<InputField>() : nullptr) {
        // This key press only ended the text input; the next one is for the popup.
        if (!field->IsWriting()) pointer.Select(nullptr);
        return;
    }
    if (auto& button = submits ? mainButton : closeButton) TapByKey(*button);
}

// ---- closing

void Popup::Close(std::function<void()> after) {
    if (isClosing) return;
    Tween fading;
    if (auto* all = Owner().Find<FadeGroup>(); all && spring) {
        Engine::Tweens().Kill(*all);
        fading = TweenTo(*all, all->opacity, 0, fadeSeconds);
    }
    CloseAfter(fading, std::move(after));
}

static Routine CloseSceneAfter(Tween closing, std::string scene, std::function<void()> after) {
    co_await closing;
    GameSceneManager::ClosePopupByName(scene);
    if (after) after();
}

void Popup::CloseAfter(Tween closing, std::function<void()> after) {
    if (std::exchange(isClosing, true)) return;
    if (auto* sounds = SoundsManager::Find()) sounds->PlaySoundByName("PopupClose");
    if (auto* all = Owner().Find<FadeGroup>()) all->hits = false;
    Run(CloseSceneAfter(closing, Owner().InScene()->Name(), std::move(after)));
}

void Popup::OnDisable() {
    EndRoutines();  // if closing is interrupted, `after` isn't called
    std::erase(openPopups, this);
    standstill.reset();
    if (Top())
        Top()->keysAfter = Engine::Time().Frame();
    else if (auto* sounds = SoundsManager::Find())
        sounds->UI.ExitPause();
    if (auto* all = Owner().Find<FadeGroup>(); all && spring) Engine::Tweens().Kill(*all);
}
