/*
 * Builds a row for each trigger and each condition of the balance. Trigger rows are made once, on
 * the first refresh. Condition rows are thrown away and made again on each refresh, after the
 * overrides are cleared.
 */
#include "debug/pages/DebugConditions.h"

#include "core/GameServices.h"
#include "debug/panel/DebugRow.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/triggers/TriggersModule.h"

void DebugConditions::Refresh() {
    // exchange returns the old flag while setting it, so only the first call spawns the buttons.
    if (!std::exchange(m_triggerSpawned, true)) SpawnTriggerButtons();
    // Has to come before the spawning, or the old rows would remain beside the new ones.
    Dispose();
    SpawnConditionsButtons();
}

void DebugConditions::SpawnTriggerButtons() {
    for (auto& trigger : GameServices::Instance().balanceData->economyBalanceData.triggers) {
        auto& button = *AddDebugRow(*m_triggerButtonOriginal, trigger.first).Find<Button>();
        button.onClick.Subscribe(
            [id = trigger.first] { GameServices::Instance().triggersModule->ReportExternalTrigger(id); });
    }
}

void DebugConditions::SpawnConditionsButtons() {
    auto& services = GameServices::Instance();
    for (auto& condition : services.balanceData->economyBalanceData.conditions) {
        auto& row = AddDebugRow(*m_conditionButtonOriginal, condition.first);
        auto& toggle = *row.Find<Toggle>();  // the Toggle updates the child "Checkmark" of its object
        // Set before the listener is added, so that showing the present state doesn't register as
        // an override.
        toggle.SetValue(services.conditionChecker->CheckCommon(condition.second, true).IsSatisfied);
        toggle.onChange.Subscribe([&toggle, id = condition.first] {
            GameServices::Instance().conditionChecker->SetDebugConditionOverride(id, toggle.Value());
        });
        m_disposable.emplace_back(&row);
    }
}

void DebugConditions::Dispose() {
    // The list is emptied before its rows are destroyed. A row that is already gone tests false
    // and is skipped.
    for (auto& row : std::exchange(m_disposable, {}))
        if (row) row->Destroy();
    GameServices::Instance().conditionChecker->ClearDebugConditionOverride();
}
