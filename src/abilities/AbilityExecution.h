#pragma once

#include <memory>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/IAbilityEnvironment.h"

class AbilityNextGen;

/// One run of an ability: everything that the ability's module needs to do its work.
struct AbilityExecution {
    AbilityContext Context;
    IAbilityEnvironment* Env;
    Ref<IAbilityEnemy> Owner;                       ///< may be destroyed while the ability runs
    std::shared_ptr<const AbilityNextGen> Ability;  ///< a copy of the ability, used only by this run
    std::shared_ptr<const bool> cancelled;

    /// Whether the ability was cancelled. Its module checks that in each frame, and then ends.
    bool IsCancel() const { return *cancelled; }

    // These functions return the context's value or, if it has none, that of the owner, which must exist.
    IAbilityEnemy* Target() const { return Context.GetTarget(Owner->Target()); }
    glm::vec3 AttackSpawn() const { return Context.GetAttackSpawn(Owner->AbilitySpawn()); }
    glm::quat Rotation() const { return Context.GetRotation(Owner->Rotation()); }
};
