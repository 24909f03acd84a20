/*
 * Shows one ability on a card and moves the card through its life: Reset puts it back at its
 * start, SetAbility fills it, AnimateToTarget brings it into place and AnimateAway removes it. A
 * tap passes the ability to OnPress.
 */
#include "ui/screens/wheel/AbilitySelectButton.h"

#include "abilities/AbilityTexts.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "settings/catalogue/Ability.h"
#include "ui/hud/abilities/AbilityLook.h"

void AbilitySelectButton::SetAbility(std::shared_ptr<Ability> offered) {
    ability = std::move(offered);
    icon->icon = IconOf(*ability);
    PaintGround(*ground, *ability);
    title->SetValue(GetAbilityTitle(ability->id));
    description->SetValue(GetAbilityDescription(ability->id));
}

void AbilitySelectButton::Reset() {
    auto& place = Rectangle::On(Owner());
    // Remembered only the first time; later the card may stand at its target.
    if (!baseAnchorPos) baseAnchorPos = place.Position();
    // A tween that still runs would move the card away again after the reset.
    Engine::Tweens().Kill(place);
    place.SetPosition(*baseAnchorPos);
    Engine::Tweens().Kill(Owner());
    Owner().SetLocalScale(glm::vec3(1));
}

void AbilitySelectButton::AnimateToTarget() {
    auto& place = Rectangle::On(Owner());
    TweenBetween(place, place.Position(), target, 0.32f, [&place](glm::vec2 now) {
        place.SetPosition(now);
    }).Ease(Ease::OutBack);
    ScaleTo(icon->Owner(), 1.2f, 0.32f).From(glm::vec3(1)).Ease(Ease::OutBack);
    TweenTo(*border, border->opacity, 1, 0.3f).From(0);
}

void AbilitySelectButton::AnimateAway(const std::shared_ptr<Ability>& chosen) {
    // Compares pointers, not ids, so the caller has to pass the same object that the card holds.
    if (ability != chosen) return void(ScaleTo(Owner(), 0, 0.15f).Ease(Ease::InBack));
    auto& place = Rectangle::On(Owner());
    TweenBetween(place, place.Position().x, 0.f, 0.15f, [&place](float x) {
        place.SetPosition({x, place.Position().y});
    }).Delay(0.12f);  // waits until the other cards have nearly disappeared
    // Takes 0.14 + 0.16 = 0.3 seconds, as long as AbilityWheel::Leave waits before it closes the
    // popup.
    Sequence(Owner())
        .Append(ScaleTo(Owner(), 1.18f, 0.14f).Ease(Ease::OutBack))
        .Append(ScaleTo(Owner(), 0, 0.16f).Ease(Ease::InBack));
}

void AbilitySelectButton::HandleClick() {
    if (OnPress) OnPress(ability);
}
