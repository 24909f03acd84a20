#include "ui/hud/abilities/AbilitySlot.h"

#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/Palette.h"
#include "settings/schema/GearType.h"
#include "sound/SoundsManager.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

void AbilitySlot::SetState(const ActiveAbilitiesSlot& next) {
    auto& ability = state.emplace(next).Ability();
    if (!next.IsAllowToUse()) {
        ShowOnly(stateLock);
    } else if (!ability) {
        ShowOnly(stateInactive);
        currentAbilityId.clear();
        currentAbilityAvaliable = 0;
    } else {
        ShowAbility(*ability, next.Avaliable());
    }
    for (auto& image : icon) {
        image->icon = ability ? IconOf(*ability) : nullptr;
        image->Owner().SetActive(image->icon != nullptr);
    }
    auto& palette = Runtime::ConstantGameSettings().palette;
    for (auto& ground : qualityBackground) {
        ground->colour = palette.GetGradientForegroundColorByRarity(GearQuality::Common);
        ground->bottom = ground->borderColour = palette.GetGradientBaseColorByRarity(GearQuality::Common);
    }
    for (auto& text : allowLevel) text->SetTerm("battle.slot.level", {std::to_string(next.RequiredLevel())});
}

/// If only the number of uses changes, the cooldown goes on.
void AbilitySlot::ShowAbility(const Ability& ability, int uses) {
    bool isNew = std::exchange(currentAbilityId, ability.id) != ability.id;
    if (isNew) {
        ShowOnly(stateActive);
        ResetCoolDown();
    }
    if (std::exchange(currentAbilityAvaliable, uses) != uses || isNew) AnimateActive();
    bool isCounted = uses != ActiveAbilitiesSlot::unlimited;
    for (auto& text : availableCount) text->SetValue(isCounted ? std::to_string(uses) : "");
    for (auto& container : availableCountContainer) container->SetActive(isCounted && uses >= 2);
}

void AbilitySlot::ShowOnly(const Ref<Object>& look) {
    for (auto& each : {stateActive, stateInactive, stateLock, stateActiveColdown}) each->SetActive(each == look);
}

void AbilitySlot::HandlePress() {
    if (!IsReady()) return;
    auto ability = state->Ability();  // copied, since the last use empties the slot
    cooldownTimeLeft = ability->activeAbilityCooldown;
    ShowOnly(stateActiveColdown);
    ShowCooldown();
    if (Runtime::OnBattle().ActiveAbilityExecutor->Execute(*ability)) return;
    ResetCoolDown();  // the ability couldn't be used, so it can be tried again at once
    Runtime::SoundsManager().UI.PlayRefusal();
}

void AbilitySlot::OnFrame() {
    if (!AllowUseAbility() || !stateActiveColdown->IsActiveSelf()) return;
    cooldownTimeLeft = std::max(0.f, cooldownTimeLeft - Engine::Time().Delta());
    ShowCooldown();
    if (cooldownTimeLeft > 0) return;
    ShowOnly(stateActive);
    AnimateActive();
}

void AbilitySlot::ShowCooldown() {
    for (auto& text : cooldownLeft) text->SetValue(std::to_string(ToInt(cooldownTimeLeft)) + "s");
    if (cooldownShade && cooldownTimeLeft > 0)
        cooldownShade->amount = cooldownTimeLeft / state->Ability()->activeAbilityCooldown;
}

void AbilitySlot::AnimateActive() {
    Sequence(*this)
        .Append(ScaleTo(Owner(), 1.1f, 0.4f).Ease(Ease::InBack))
        .Append(ScaleTo(Owner(), 1, 0.4f).Ease(Ease::OutBack));
}
