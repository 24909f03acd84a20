/*
 * Keeps a row of ability slots in step with the active abilities, and resets the cooldowns of the
 * visible slots when the player is resurrected or the section changes.
 */
#include "ui/hud/abilities/AbilityPanel.h"

#include "battle/actors/combat/Combat.h"
#include "core/events/BattleEvents.h"

void AbilityPanel::OnCreate() {
    disposables += BattleEvents().ResurrectPlayer.Subscribe([this](auto& risen) {
        if (risen.self.IsPlayer()) ResetCoolDown();
    });
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto&) { ResetCoolDown(); });
    disposables += BattleEvents().ActiveAbilityChanged.Subscribe([this](auto& now) { OnAbilityActiveChanged(now); });
    // An empty list hides all slots until the first event brings abilities.
    OnAbilityActiveChanged({});
}

// Slots without a state are hidden, and states beyond the last slot are not shown.
void AbilityPanel::OnAbilityActiveChanged(const std::vector<ActiveAbilitiesSlot>& states) {
    for (std::size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Owner().SetActive(i < states.size());
        if (i < states.size()) slots[i]->SetState(states[i]);
    }
}

void AbilityPanel::ResetCoolDown() {
    for (auto& slot : slots)
        if (slot->Owner().IsActive()) slot->ResetCoolDown();
}
