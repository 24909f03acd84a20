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

/// When an ability may be dropped or offered. Every rule that is switched on must hold.
struct AbilityDropRules {
    bool onceAtMap = false, anyAliveEnemy = false, dontAlreadyHave = false, hpLessThenMax = false;
    bool characterBlackListEnabled = false;
    std::vector<std::shared_ptr<Ability>> characterBlackList;  ///< the hero has none of these
    bool characterWhiteListEnabled = false;
    std::vector<std::shared_ptr<Ability>> characterWhiteList;  ///< he has one of these

    bool IsAllowDrop(const Ability& self, const LevelController&, const Player&) const;

    FIELDS(AbilityDropRules, onceAtMap, anyAliveEnemy, dontAlreadyHave, hpLessThenMax, characterBlackListEnabled,
           characterBlackList, characterWhiteListEnabled, characterWhiteList)
};

/// Something that a fighter can do: the hero's shot, an enemy's bite, a shield for a few seconds.
class Ability : public Asset {
public:
    std::string id;
    AbilityType type = AbilityType::Bullet;
    bool canBeActiveAbility = false;  ///< the hero can have it in a slot, to use when the player wants
    bool autoPickupOnSectionClean = false, pickableOnlyOnSectionClean = false;
    float activeAbilityCooldown = 0;  ///< seconds
    AbilityPickupAction pickupAction = AbilityPickupAction::Execute;
    int pickupCount = 0;                     ///< uses that one pickup gives; below 1: no end of them
    std::string icon, iconDrop, iconStatus;  ///< pictures: in lists, on the ground, over whom it enchants
    float iconDropScale = 1;
    std::string title, description;  ///< notes of its designer; players read terms
    std::string hitPopup;            ///< over a fighter on whom it comes
    AbilityDomain abilityDomain = AbilityDomain::Default;
    AbilityDropRules dropRules;
    std::shared_ptr<const AbilityContext> context;  ///< see WithInContext

    /// Starts a run, which lasts as long as it needs. The returned call ends it early; call it whenever you like.
    virtual std::function<void()> Execute(const AbilityContext&, IAbilityEnvironment&, IAbilityEnemy& owner) const = 0;
    /// What adds to other abilities changes `target`, a copy that the hero made for this battle.
    virtual void Modify(Ability& target) const = 0;
    virtual std::shared_ptr<Ability> Copy() const = 0;
    /// It would do nothing while there is nobody to aim at.
    virtual bool NeedsTarget() const = 0;
    /// A copy whose runs know what this context says, unless their starter says otherwise.
    std::shared_ptr<Ability> WithInContext(const AbilityContext&) const;

    bool Equals(const Ability* other) const { return other && id == other->id && Name() == other->Name(); }
    bool operator==(const Ability& other) const { return Equals(&other); }

    FIELDS(Ability, id, type, canBeActiveAbility, autoPickupOnSectionClean, pickableOnlyOnSectionClean,
           activeAbilityCooldown, pickupAction, pickupCount, icon, iconDrop, iconStatus, iconDropScale, title,
           description, hitPopup, abilityDomain, dropRules)
};
