#pragma once

#include <functional>
#include <string>

#include "engine/world/Assets.h"

class Ability;
class AbilityContext;
class IAbilityEnemy;
class IAbilityEnvironment;
class LevelController;
class Player;

/// Tells which block of an ability's record describes what it does.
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

/// Whether an active ability is used at once when the hero picks it up, or put into a slot.
enum class AbilityPickupAction { Execute, Pickup };
NAMES(AbilityPickupAction, Execute, Pickup)

enum class AbilityDomain { Default, Poison, Fire, Ice };
NAMES(AbilityDomain, Default, Poison, Fire, Ice)

/// When an ability may be dropped or offered. All rules that are switched on must hold.
struct AbilityDropRules {
    bool onceAtMap = false, anyAliveEnemy = false, dontAlreadyHave = false, hpLessThenMax = false;
    bool characterBlackListEnabled = false;
    /// The ability appears only if the hero has none of these abilities.
    std::vector<std::shared_ptr<Ability>> characterBlackList;
    bool characterWhiteListEnabled = false;
    /// The ability appears only if the hero has one of these abilities.
    std::vector<std::shared_ptr<Ability>> characterWhiteList;

    bool IsAllowDrop(const Ability& self, const LevelController&, const Player&) const;

    FIELDS(AbilityDropRules, onceAtMap, anyAliveEnemy, dontAlreadyHave, hpLessThenMax, characterBlackListEnabled,
           characterBlackList, characterWhiteListEnabled, characterWhiteList)
};

/// Something that a fighter can do: the hero's shot, an enemy's bite, a shield for a few seconds.
class Ability : public Asset {
public:
    std::string id;
    AbilityType type = AbilityType::Bullet;
    bool canBeActiveAbility = false;  ///< the player can use it from a slot at any time
    bool autoPickupOnSectionClean = false, pickableOnlyOnSectionClean = false;
    float activeAbilityCooldown = 0;  ///< seconds until the ability can be used again
    AbilityPickupAction pickupAction = AbilityPickupAction::Execute;
    /// How often the hero can use it after picking it up; below 1: without a limit.
    int pickupCount = 0;
    /// Its pictures in lists, on the ground, and over a fighter who is enchanted with it.
    std::string icon, iconDrop, iconStatus;
    float iconDropScale = 1;
    std::string title, description;  ///< notes for designers; the player reads terms instead
    std::string hitPopup;            ///< text that appears over a fighter when the ability is applied
    AbilityDomain abilityDomain = AbilityDomain::Default;
    AbilityDropRules dropRules;
    std::shared_ptr<const AbilityContext> context;  ///< the context that WithInContext() has added

    /// Starts the ability, which ends by itself. The returned function ends it early and may be called at any time.
    virtual std::function<void()> Execute(const AbilityContext&, IAbilityEnvironment&, IAbilityEnemy& owner) const = 0;
    /// Improves another ability. `target` is the hero's own copy of it for this battle.
    virtual void Modify(Ability& target) const = 0;
    virtual std::shared_ptr<Ability> Copy() const = 0;
    /// Whether the ability does nothing while there is no enemy to aim at.
    virtual bool NeedsTarget() const = 0;
    /// A copy that always runs with this context. Values in the context that Execute() is given take precedence.
    std::shared_ptr<Ability> WithInContext(const AbilityContext&) const;

    bool Equals(const Ability* other) const { return other && id == other->id && Name() == other->Name(); }
    bool operator==(const Ability& other) const { return Equals(&other); }

    FIELDS(Ability, id, type, canBeActiveAbility, autoPickupOnSectionClean, pickableOnlyOnSectionClean,
           activeAbilityCooldown, pickupAction, pickupCount, icon, iconDrop, iconStatus, iconDropScale, title,
           description, hitPopup, abilityDomain, dropRules)
};
