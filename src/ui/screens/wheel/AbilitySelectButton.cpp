#include "ui/screens/wheel/AbilitySelectButton.h"

#include <algorithm>

#include "abilities/AbilityTexts.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/layout/LayoutElement.h"
#include "settings/catalogue/Ability.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/screens/wheel/AbilityReel.h"

void AbilitySelectButton::SetAbility(std::shared_ptr<Ability> offered) {
    ability = std::move(offered);
    icon->icon = IconOf(*ability);
    PaintGround(*ground, *ability);
    title->SetValue(GetAbilityTitle(ability->id));
    description->SetValue(GetAbilityDescription(ability->id));
}

void AbilitySelectButton::ShowPartners(const std::vector<std::shared_ptr<const Ability>>& held, const Template& item) {
    auto& pictures = *together->FindDeep("Partners");
    for (auto* old : std::vector(pictures.Children())) old->Destroy();
    std::vector<std::string> partners;
    for (auto& other : held) {
        if (!ability->DoesMoreTogetherWith(*other) || std::ranges::count(partners, other->id)) continue;
        partners.push_back(other->id);
        ShowOnItem(item.Copy(&pictures), *other);
    }
    for (auto& sign : {together, glow}) sign->SetActive(!partners.empty());
    description->SetValue(DescribeWithPartners(ability->id, partners));
}

void AbilitySelectButton::Reset() {
    auto& place = Rectangle::On(Owner());
    if (!baseAnchorPos) baseAnchorPos = place.Position();
    Engine::Tweens().Kill(place);
    place.SetPosition(*baseAnchorPos);
    Engine::Tweens().Kill(Owner());
    Owner().SetLocalScale(glm::vec3(1));
}

/// A sign with many pictures shrinks to the width of the card, since the outer cards lie at the edges of the screen.
void AbilitySelectButton::FitPartners() {
    float width = SizeHintOf(Rectangle::On(*together->FindDeep("Sign")), 0).preferred;
    together->SetLocalScale(glm::vec3(std::min(1.f, Rectangle::On(Owner()).Size().x / width)));
}

void AbilitySelectButton::AnimateToTarget() {
    if (together->IsActive()) FitPartners();
    auto& place = Rectangle::On(Owner());
    TweenBetween(place, place.Position(), target, 0.32f, [&place](glm::vec2 now) {
        place.SetPosition(now);
    }).Ease(Ease::OutBack);
    ScaleTo(icon->Owner(), 1.2f, 0.32f).From(glm::vec3(1)).Ease(Ease::OutBack);
    TweenTo(*border, border->opacity, 1, 0.3f).From(0);
}

void AbilitySelectButton::AnimateAway(const std::shared_ptr<Ability>& chosen) {
    if (ability != chosen) return void(ScaleTo(Owner(), 0, 0.15f).Ease(Ease::InBack));
    auto& place = Rectangle::On(Owner());
    TweenBetween(place, place.Position().x, 0.f, 0.15f, [&place](float x) {
        place.SetPosition({x, place.Position().y});
    }).Delay(0.12f);  // waits until the other cards have nearly disappeared
    Sequence(Owner())
        .Append(ScaleTo(Owner(), 1.18f, 0.14f).Ease(Ease::OutBack))
        .Append(ScaleTo(Owner(), 0, 0.16f).Ease(Ease::InBack));
}

void AbilitySelectButton::HandleClick() {
    if (OnPress) OnPress(ability);
}
