/*
 * Starts all listed abilities in the same frame, with the run's target, spawn point and forward
 * direction, then raises the events. Modify hands its target to each listed ability in turn.
 */
#include "abilities/modules/starters/MultiAbilityExecutionModule.h"

#include "abilities/AbilityNextGen.h"

Routine MultiAbilityExecutionModule::Run(AbilityExecution run) {
    auto& module = run.Ability->multiAbilityExecution;
    for (auto& entry : module.executeAbilities)
        entry.Execute(run, run.Target(), run.AttackSpawn(), run.Rotation() * glm::vec3(0, 0, 1));
    RaiseAll(module.events, run);
    co_await NextFrame();
}

void MultiAbilityExecutionModule::Modify(Ability& target) const {
    for (auto& entry : executeAbilities) entry.ability->Modify(target);
}
