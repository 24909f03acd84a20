#pragma once

#include <functional>
#include <string>

#include "engine/world/Assets.h"

class AbilityContext;
class IAbilityEnemy;
class IAbilityEnvironment;

/// Which of an ability's blocks says what it does.
enum class AbilityType {
    Bullet,
    Enchantment,
    Aura,
    BulletAddition,
    Melee,
    Explosion,
    Meteorit,
    LightningSpell,
    SimpleDamage,
    EnemySpawn,
    AbilityChoice,
    MultiAbilityExecution,
    Spawn,
    ApplyEnchantmentOnAnyTargets,
    DelayExecution,
    CustomCommand,
    AuraCombination
};
NAMES(AbilityType, Bullet, Enchantment, Aura, BulletAddition, Melee, Explosion, Meteorit, LightningSpell, SimpleDamage,
      EnemySpawn, AbilityChoice, MultiAbilityExecution, Spawn, ApplyEnchantmentOnAnyTargets, DelayExecution,
      CustomCommand, AuraCombination)

/// What an active ability does when the hero picks it up.
enum class AbilityPickupAction { Execute, Pickup };
NAMES(AbilityPickupAction, Execute, Pickup)

enum class AbilityDomain { Default, Poison, Fire, Ice };
NAMES(AbilityDomain, Default, Poison, Fire, Ice)

/// Something that a fighter can do: the hero's shot, an enemy's bite, a shield for a few seconds.
class Ability : public Asset {
public:
    std::string id;
    AbilityType type = AbilityType::Bullet;
    bool canBeActiveAbility = false;  ///< the hero can have it in a slot, to use when the player wants
    AbilityPickupAction pickupAction = AbilityPickupAction::Execute;
    int pickupCount = 0;   ///< uses that one pickup gives; below 1: no end of them
    std::string hitPopup;  ///< over a fighter on whom it comes
    AbilityDomain abilityDomain = AbilityDomain::Default;

    /// Starts a run, which lasts as long as it needs. The returned call ends it early; call it whenever you like.
    virtual std::function<void()> Execute(const AbilityContext&, IAbilityEnvironment&, IAbilityEnemy& owner) const = 0;
    /// What adds to other abilities changes `target`, a copy that the hero made for this battle.
    virtual void Modify(Ability& target) const = 0;
    virtual std::shared_ptr<Ability> Copy() const = 0;

    FIELDS(Ability, id, type, canBeActiveAbility, pickupAction, pickupCount, hitPopup, abilityDomain)
};
