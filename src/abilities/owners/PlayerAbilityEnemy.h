/*
 * Presents the hero to abilities by forwarding to his attack and movement components, while the
 * base class does the rest. The stats are references into those components, so an ability that
 * changes one changes the hero directly. OnCreate() must run before the forwarding methods,
 * because it finds both components.
 */
#pragma once

#include <map>

#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "settings/catalogue/Matter.h"

/// Makes the hero the owner and target of abilities.
class PlayerAbilityEnemy : public FighterAbilityEnemy {
public:
    bool AllowProcessAbilitiesAfterDie() const override { return true; }
    ::Matter Matter() const override { return ::Matter::NotSet; }
    // Follows the attack component, so abilities aim at the same point as the hero's own attacks.
    glm::vec3 LookOn() const override { return attack->LookOn(); }

    Signal<Ability&>& onAttack() override { return attack->onAttack; }
    Signal<Ability&>& onBaseAbilityChange() override { return attack->onBaseAbilityChange; }

    // This and the getters below return the component's own variable, not a copy. Their names
    // differ in places from the fields behind them, so check the field before rewiring one.
    IFloatVariable& AttackSpeed() override { return attack->attackSpeed; }
    IFloatVariable& MovementSpeed() override { return movement->speed; }
    IFloatVariable& CriticalChance() override { return attack->attackCriticalPercent; }
    IFloatVariable& CriticalMultiplicator() override { return attack->attackCriticalMultiplicator; }
    IFloatVariable& CriticalPlusDamage() override { return attack->criticalPlusDamage; }
    IFloatVariable& PlusBossCriticalChance() override { return attack->plusBossCriticalChance; }
    IFloatVariable& PlusBossCriticalMultiplicator() override { return attack->plusBossCriticalMultiplicator; }
    IFloatVariable& PlusAttackBoss() override { return attack->attackPlusForBoss; }
    IFloatVariable& PlusAttackNoneBoss() override { return attack->attackPlusForNoneBoss; }
    IFloatVariable& MultipleAttackNoneBoss() override { return attack->multipleAttackPlusForNoneBoss; }
    IFloatVariable& MultipleAttackBoss() override { return attack->multipleAttackPlusForBoss; }
    IFloatVariable& AttackBonusPercent() override { return attack->attackBonusPercent; }
    IFloatVariable& HealBonusPercent() override { return attack->healBonusPercent; }
    IFloatVariable& AttackSpeedBonusPercent() override { return attack->attackSpeedBonusPercent; }
    IFloatVariable& DeadShotChance() override { return attack->deadShotPercent; }

    Handle ListAsEnchantment(const Ability&) override;
    // True for abilities in the attack component's list as well as for those that the base class
    // holds.
    bool Holds(const std::string& abilityId) const override;

    void OnCreate() override;

    FIELDS(PlayerAbilityEnemy)

private:
    // Gives 1 for an asset that counts towards the number of held abilities and 0 for a further
    // asset with the same id.
    int StackStep(const Ability&) override;
    Combat* Aim() const override { return attack->Target(); }
    // Stops only the movement, through a single switch: the latest call decides, whatever the
    // earlier ones were.
    void Stun(bool stunned) override { movement->allowMove = !stunned; }

    // Components of the same object, which is destroyed as a whole, so these pointers stay valid
    PlayerAttack* attack = nullptr;
    PlayerMovement* movement = nullptr;

    // By the ability's id, the name of the asset that is counted.
    std::map<std::string, std::string> multiEnchantmentKeys;
};
