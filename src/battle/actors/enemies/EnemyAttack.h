#pragma once

#include <memory>
#include <optional>

#include "battle/actors/combat/Attacker.h"
#include "engine/data/Forms.h"
#include "settings/catalogue/Ability.h"

/// The ability with which an enemy attacks, and the point at which it aims.
class EnemyAttack : public Attacker {
public:
    std::shared_ptr<Ability> attackAbility;
    std::optional<glm::vec3> lookOn;  ///< the point at which the enemy aims; empty until one of its tasks has aimed

    void ActivateAbility(Ability&);
    /// Executes the enemy's attack, from the place and in the direction of `marker` or,
    /// without one, of the enemy itself.
    void ActivateAttackAbility(Object* marker = nullptr);

    void OnCreate() override;
    void OnStart() override;

protected:
    bool AllowCritical() const override { return false; }

private:
    void Execute(Ability&, const AbilityContext&);

    std::vector<std::shared_ptr<Ability>> echantments;  // applied to the enemy when it appears

public:
    FIELDS(EnemyAttack, attackAbility, echantments)
};
