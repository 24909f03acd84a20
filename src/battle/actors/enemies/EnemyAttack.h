#pragma once

#include <memory>
#include <optional>

#include "battle/actors/combat/Attacker.h"
#include "engine/data/Forms.h"
#include "engine/world/Assets.h"
#include "settings/catalogue/Ability.h"

/// An enemy's attack ability, and where it aims.
class EnemyAttack : public Attacker {
public:
    std::shared_ptr<Ability> attackAbility;
    std::optional<glm::vec3> lookOn;  ///< the point it aims at; none: straight ahead

    void ActivateAbility(Ability&);
    /// The attack starts at the marker and in its direction or, without one, at the enemy itself.
    void ActivateAttackAbility(Object* marker = nullptr);

    void OnCreate() override;
    void OnStart() override;

protected:
    bool AllowCritical() const override { return false; }

private:
    void Execute(Ability&, const AbilityContext&);

    std::vector<std::shared_ptr<Ability>> echantments;  // applied to the enemy at its start

public:
    FIELDS(EnemyAttack, attackAbility, echantments)
};
