#include "ui/hud/abilities/ActiveAbilityExecutor.h"

#include "abilities/AbilityTexts.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/flow/Moves.h"
#include "settings/catalogue/Ability.h"
#include "ui/hud/LevelProgressView.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/widgets/texts/Capitals.h"

bool ActiveAbilityExecutor::CanPickup(const Ability& ability) const {
    return CurrentMap().Player()->Attack()->CanPickup(ability);
}

bool ActiveAbilityExecutor::Pickup(std::shared_ptr<const Ability> ability) {
    if (!CurrentMap().Player()->Attack()->PickupAbility(ability)) return false;
    Announce(*ability);
    return true;
}

bool ActiveAbilityExecutor::Execute(const Ability& ability) {
    if (!CurrentMap().Player()->Attack()->ExecuteAbility(ability)) return false;
    Announce(ability);
    return true;
}

void ActiveAbilityExecutor::SetCanvasGroupAlpha(float value) {
    if (activateAbilityInfoPanel) activateAbilityInfoPanel->opacity = value;
    if (levelProgress) levelProgress->SetAlpha(1 - value);
}

void ActiveAbilityExecutor::Announce(const Ability& ability) {
    auto title = GetAbilityTitle(ability.id);
    if (!activateAbilityInfoPanel || ability.icon.empty() || title.empty()) return;
    activateAbilityImage->icon = IconOf(ability);
    activateAbilityName->SetValue(Capitals(title));
    if (activateAbilityDesc) activateAbilityDesc->SetValue(GetAbilityDescription(ability.id));
    Run(ShowBanner());
}

Routine ActiveAbilityExecutor::ShowBanner() {
    FadeBanner(1);
    co_await ScaleBanner(1.5f);
    co_await ScaleBanner(1);
    co_await Seconds(5);
    FadeBanner(0);
}

Tween ActiveAbilityExecutor::ScaleBanner(float scale) {
    auto grow = [scale](Component& part) { return ScaleTo(part.Owner(), scale, 0.2f).Ease(Ease::OutBack); };
    grow(*activateAbilityName);
    if (activateAbilityDesc) grow(*activateAbilityDesc);
    return grow(*activateAbilityImage);
}

void ActiveAbilityExecutor::FadeBanner(float opacity) {
    TweenBetween(*this, activateAbilityInfoPanel->opacity, opacity, 0.3f,
                 [this](float now) { SetCanvasGroupAlpha(now); });
}
