#pragma once

#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"

/// Makes an enemy the owner and target of abilities.
class EnemyAbilityEnemy : public FighterAbilityEnemy {
public:
    bool AllowProcessAbilitiesAfterDie() const override { return false; }
    ::Matter Matter() const override { return enemy->Matter; }
    /// While the enemy aims at no point, this returns a direction, which callers take for a point. So an enemy whose
    /// abilities use LookOn() must first aim, for example by turning to its target.
    glm::vec3 LookOn() const override { return enemy->Attack().lookOn.value_or(Owner().Forward()); }

    Signal<Ability&>& onAttack() override { return enemy->onAttack; }
    Signal<Ability&>& onBaseAbilityChange() override { return baseAbilityChange; }
    IFloatVariable& AttackSpeed() override { return enemy->attackSpeed; }
    IFloatVariable& MovementSpeed() override { return enemy->movementSpeed; }
    /// Shows the full colour on bosses, too, unlike Tint(): it warns of an attack.
    Handle AdditionColor(Colour colour) override { return look.Tint(colour); }
    void LockModel(bool locked, bool lockAnimation) override;

    void OnCreate() override;

    FIELDS(EnemyAbilityEnemy)

private:
    Combat* Aim() const override { return enemy->target ? enemy->target.Get() : enemy->Attack().FindAimObject(); }
    void Stun(bool stunned) override { enemy->Stun(stunned); }
    Object& CentreMarker() const override;
    Object& SpawnMarker() const override;

    Enemy* enemy = nullptr;  // a component of the same object, which is destroyed as a whole
    Signal<Ability&> baseAbilityChange;
};
