#pragma once

#include <memory>
#include <vector>

#include "abilities/AbilityExecution.h"
#include "settings/catalogue/Ability.h"

/// Another ability that an event in a run starts: a hit, a death, the start of an enchantment. It belongs to the same
/// run. Each switch replaces a value of the run's context by that of the event.
struct ExecuteAdditionAbility {
    bool switchTarget = false;       ///< the fighter that was hit or has died
    bool switchAttackSpawn = false;  ///< the place of the event
    bool switchRotation = false;     ///< the direction of the event
    bool switchDamage = false;       ///< the damage of the hit
    float percent = 100;             ///< chance; some events ignore it
    float delay = 0;                 ///< in seconds; at least until the end of the frame
    std::shared_ptr<::Ability> ability;

    std::function<void()> Execute(const AbilityExecution&, IAbilityEnemy* target, glm::vec3 position, glm::vec3 vector,
                                  const std::optional<DamageValue>& damage = {}) const;

    FIELDS(ExecuteAdditionAbility, switchTarget, switchAttackSpawn, switchRotation, switchDamage, percent, delay,
           ability)
};

/// An entry without an ability is reported and left out.
template <>
struct Describe<std::vector<ExecuteAdditionAbility>> {
    static Type Make();
};

/// Starts each of them with the chance that its `percent` gives.
void ExecuteByChance(const std::vector<ExecuteAdditionAbility>&, const AbilityExecution&, IAbilityEnemy* target,
                     glm::vec3 position, glm::vec3 vector, const std::optional<DamageValue>& damage = {});
