#pragma once

#include <memory>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/IAbilityEnvironment.h"

class AbilityNextGen;

/// One run of an ability, as the block that does the work sees it.
struct AbilityExecution {
    AbilityContext Context;
    IAbilityEnvironment* Env;
    Ref<IAbilityEnemy> Owner;                       ///< may be gone while the run goes on
    std::shared_ptr<const AbilityNextGen> Ability;  ///< the run's own copy
    std::shared_ptr<const bool> cancelled;

    /// Somebody wants it to end: it winds down at its next step.
    bool IsCancel() const { return *cancelled; }

    // What the run was handed, or else the owner's own. He must be there.
    IAbilityEnemy* Target() const { return Context.GetTarget(Owner->Target()); }
    glm::vec3 AttackSpawn() const { return Context.GetAttackSpawn(Owner->AbilitySpawn()); }
    glm::quat Rotation() const { return Context.GetRotation(Owner->Rotation()); }
};
