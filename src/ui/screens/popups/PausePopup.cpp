/*
 * Fills the pause popup with the hero's abilities and turns its buttons and keys into one answer,
 * "play" or "home". ShowPause sets the callback before it calls Open. The callback doubles as a
 * state: once quitting has emptied it, keys and the play button do nothing. Muting changes the
 * saved settings and the running sound together, while the question about quitting only swaps
 * places with the window by fading.
 */
#include "ui/screens/popups/PausePopup.h"

#include "abilities/AbilityTexts.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Tween.h"
#include "settings/catalogue/Ability.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"

void PausePopup::Open() {
    SpawnAbilities();
    ShowSound();
}

// ---- the hero's abilities

void PausePopup::SpawnAbilities() {
    // Seconds from one icon to the next, and seconds in which each appears.
    constexpr float apart = 0.1f, appears = 0.2f;
    auto abilities = GameServices::Instance().sessionAbilityManager->Abilities();
    // Without abilities, both the header and the grid are hidden, so no empty frame remains.
    getAbilitiesHeader->SetActive(!abilities.empty());
    abilityContainer->Owner().SetActive(!abilities.empty());
    for (auto& ability : abilities) {
        auto& object = prefAbilityIcon->Copy(&abilityContainer->Owner());
        auto* icon = object.Find<PauseAbility>();
        object.name = ability->id;
        icon->icon->Build(IconOf(*ability), defaultQuality, RectRadius::M);
        PaintGround(*icon->ground, *ability);
        // The subscription is kept in `disposables`, and the lambda holds the ability itself, so
        // the popover can still name it when the tap comes.
        disposables += icon->onClick.Subscribe([this, icon, ability] { Run(ShowPopover(icon, ability)); });
        // The icons pop up one after another: the one with sibling index 3 starts after 0.3
        // seconds. The index counts all children of the container, not just these copies.
        ScaleTo(object, 1, appears).From(glm::vec3(0)).Ease(Ease::InBack).Delay(apart * float(object.SiblingIndex()));
    }
}

Routine PausePopup::ShowPopover(Ref<PauseAbility> icon, std::shared_ptr<const Ability> ability) {
    auto& place = Rectangle::On(icon->Owner());
    // Half a cell below the icon's origin, converted to screen coordinates: 60 units for a cell
    // 120 high.
    glm::vec3 below(place.ToScreen({0, -abilityContainer->cell.y / 2}), 0);
    popover->transformOrigin = Popover::TailBelow(place);
    int id = icon->Owner().SiblingIndex();
    co_await NextFrame();  // waits a frame, or the release of this tap would close the popover again
    popover->Show(below, GetAbilityTitle(ability->id), GetAbilityDescription(ability->id), id);
}

// ---- the buttons

void PausePopup::OnFrame() {
    // The Popup component must be on the same object, as it is used without a check.
    auto& popup = *Owner().Find<Popup>();
    if (!callback) return;  // the callback is empty once the player has chosen to quit
    if (popup.WasChosen("Pause"))
        HandlePlay();
    else if (popup.WasChosen("Cancel"))
        ShowHomeConfirm();
}

void PausePopup::HandlePlay() {
    // The callback is copied into the lambda because it runs after the popup's scene was closed,
    // when this component's own member can't be relied on.
    if (callback) Owner().Find<Popup>()->Close([callback = callback] { callback("play"); });
}

void PausePopup::HandleHomeSure() {
    // Taking the callback out first makes a second tap on the button harmless, and also stops
    // OnFrame from reacting to keys.
    if (auto answer = std::exchange(callback, {})) answer("home");  // this popup stays open until the menu is loaded
}

void PausePopup::HandleMute() {
    auto& settings = *Runtime::PlayerState().settingsData;
    // Both settings follow the music: if music is on and effects are off, both end up off, and the
    // next tap turns both on.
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
    // The question must be active before it fades in; HideHomeConfirm switches it off again only
    // when its fade is complete.
    question.Owner().SetActive(true);
    TweenTo(question, question.opacity, 1, 0.2f);
    TweenTo(*window, window->opacity, 0, 0.2f);
}

void PausePopup::HideHomeConfirm() {
    auto& question = *confirmHomeGroup;
    TweenTo(*window, window->opacity, 1, 0.2f);
    TweenTo(question, question.opacity, 0, 0.2f).OnComplete([&question] { question.Owner().SetActive(false); });
}

void GameSceneManager::ShowPause(std::function<void(const std::string&)> callback) {
    OpenPopup<PausePopup>("Pause", [&](PausePopup& popup) {
        popup.callback = std::move(callback);
        popup.Open();
    });
}
