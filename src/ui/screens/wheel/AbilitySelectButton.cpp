#include "ui/screens/wheel/AbilitySelectButton.h"

#include "abilities/AbilityTexts.h"
#include "engine/flow/Moves.h"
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
    if (!baseAnchorPos) baseAnchorPos = place.Position();
    Engine::Tweens().Kill(place);
    place.SetPosition(*baseAnchorPos);
}

void AbilitySelectButton::AnimateToTarget() {
    auto& place = Rectangle::On(Owner());
    TweenBetween(place, place.Position(), target, 0.32f, [&place](glm::vec2 now) {
        place.SetPosition(now);
    }).Ease(Ease::OutBack);
    ScaleTo(icon->Owner(), 1.2f, 0.32f).From(glm::vec3(1)).Ease(Ease::OutBack);
    TweenTo(*border, border->opacity, 1, 0.3f).From(0);
}

void AbilitySelectButton::HandleClick() {
    if (OnPress) OnPress(ability);
}
