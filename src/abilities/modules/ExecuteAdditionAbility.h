#pragma once

#include <memory>
#include <vector>

#include "abilities/AbilityExecution.h"
#include "settings/catalogue/Ability.h"

/// Another ability that something in a run sets off: a hit, a death, the start of an enchantment. It belongs to the
/// same run, and what is switched here takes the place of what the run was handed.
struct ExecuteAdditionAbility {
    bool switchTarget = false;       ///< it is meant for whom the event met
    bool switchAttackSpawn = false;  ///< it begins where that happened
    bool switchRotation = false;     ///< it looks the way the event went
    bool switchDamage = false;       ///< it deals the same damage
    float percent = 100;             ///< how often it comes, where chance is asked at all
    float delay = 0;                 ///< seconds; at least until the end of the frame
    std::shared_ptr<::Ability> ability;

    std::function<void()> Execute(const AbilityExecution&, IAbilityEnemy* target, glm::vec3 position, glm::vec3 vector,
                                  const std::optional<DamageValue>& damage = {}) const;

    FIELDS(ExecuteAdditionAbility, switchTarget, switchAttackSpawn, switchRotation, switchDamage, percent, delay,
           ability)
};

/// An entry without an ability is told and left out.
template <>
struct Describe<std::vector<ExecuteAdditionAbility>> {
    static Type Make();
};

/// Starts those whose chance comes up.
void ExecuteByChance(const std::vector<ExecuteAdditionAbility>&, const AbilityExecution&, IAbilityEnemy* target,
                     glm::vec3 position, glm::vec3 vector, const std::optional<DamageValue>& damage = {});
