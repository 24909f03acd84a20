#pragma once

#include <memory>
#include <vector>

#include "abilities/AbilityExecution.h"
#include "settings/catalogue/Ability.h"

/// An ability that is started by an event of another ability, such as a hit, a death or the start of an enchantment.
/// Each flag replaces a value of the context by the value that belongs to the event.
struct ExecuteAdditionAbility {
    bool switchTarget = false;       ///< the target becomes the event's fighter, such as one who was hit
    bool switchAttackSpawn = false;  ///< the ability starts where the event has happened
    bool switchRotation = false;     ///< the ability is aimed in the event's direction, such as a bullet's flight
    bool switchDamage = false;       ///< the damage becomes that of the hit
    float percent = 100;             ///< chance to start the ability; some events ignore it
    float delay = 0;                 ///< in seconds; if 0, the ability starts at the end of the frame
    std::shared_ptr<::Ability> ability;

    std::function<void()> Execute(const AbilityExecution&, IAbilityEnemy* target, glm::vec3 position, glm::vec3 vector,
                                  const std::optional<DamageValue>& damage = {}) const;

    FIELDS(ExecuteAdditionAbility, switchTarget, switchAttackSpawn, switchRotation, switchDamage, percent, delay,
           ability)
};

/// When content is read, entries without an ability are logged and left out.
template <>
struct Describe<std::vector<ExecuteAdditionAbility>> {
    static Type Make();
};

/// Starts each ability with the chance that is given by its `percent`.
void ExecuteByChance(const std::vector<ExecuteAdditionAbility>&, const AbilityExecution&, IAbilityEnemy* target,
                     glm::vec3 position, glm::vec3 vector, const std::optional<DamageValue>& damage = {});
