/*
 * Turns the lucky spin command of an ability into a signal that carries a position, so that
 * listeners can place the spin.
 */
#include "abilities/modules/starters/AbilityCustomCommandModule.h"

#include "abilities/AbilityNextGen.h"
#include "engine/EngineLocal.h"

Signal<glm::vec3>& AbilityCustomCommandModule::LuckySpinWanted() {
    struct Wanted : Signal<glm::vec3> {};
    return EngineLocal<Wanted>();
}

Routine AbilityCustomCommandModule::Run(AbilityExecution run) {
    auto& module = run.Ability->abilityCustomCommandModule;
    if (module.customCommand == AbilityCustomCommandType::luckySpin) {
        // The zero vector stands for a missing spawn position; the place given by the environment
        // is then used instead.
        glm::vec3 lay = run.Context.GetAbilitySpawnPosition(glm::vec3(0));
        LuckySpinWanted().Raise(module.immediatelyExecute && lay != glm::vec3(0) ? lay : run.Env->LuckySpinPlace());
    }
    co_await EndOfFrame();
}
