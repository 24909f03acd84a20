#pragma once

#include <memory>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/IAbilityEnvironment.h"

class AbilityNextGen;

/// One run of an ability, as it is passed to the module that does the work.
struct AbilityExecution {
    AbilityContext Context;
    IAbilityEnvironment* Env;
    Ref<IAbilityEnemy> Owner;                       ///< may be destroyed during the run
    std::shared_ptr<const AbilityNextGen> Ability;  ///< a copy for this run
    std::shared_ptr<const bool> cancelled;

    /// Whether the run was cancelled. Modules check it at each step, and then end.
    bool IsCancel() const { return *cancelled; }

    // Values from the context, or else from the owner, which must exist.
    IAbilityEnemy* Target() const { return Context.GetTarget(Owner->Target()); }
    glm::vec3 AttackSpawn() const { return Context.GetAttackSpawn(Owner->AbilitySpawn()); }
    glm::quat Rotation() const { return Context.GetRotation(Owner->Rotation()); }
};
