#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"
#include "engine/draw/Colour.h"

/// A change of one of a fighter's figures.
struct StatsModificator {
    enum class StatsType {
        Power,
        HP,
        MovementSpeed,
        AttackSpeed,
        CriticalChance,
        MissChance,
        AdditionPower,
        PlusAttackBoss,
        PlusAttackNoneBoss,
        DeadShotChance
    };
    enum class ActionType { Multiply, Set, Add };

    StatsType type = StatsType::Power;
    ActionType action = ActionType::Multiply;
    float value = 1;
    bool affectInitial = false;  ///< changes the full value instead of the present one
    FIELDS(StatsModificator, type, action, value, affectInitial)
};
NAMES(StatsModificator::StatsType, Power, HP, MovementSpeed, AttackSpeed, CriticalChance, MissChance, AdditionPower,
      PlusAttackBoss, PlusAttackNoneBoss, DeadShotChance)
NAMES(StatsModificator::ActionType, Multiply, Set, Add)

enum class ShieldItemAction { Reject, ExecuteAbility };
NAMES(ShieldItemAction, Reject, ExecuteAbility)

/// One part of a shield.
struct ShieldItem {
    float percent = 100;  ///< how much of a hit it removes, or uses for `executeAbility`
    ShieldItemAction action = ShieldItemAction::Reject;
    std::vector<ExecuteAdditionAbility> executeAbility;  ///< applied to the attacker
    FIELDS(ShieldItem, percent, action, executeAbility)
};

/// A temporary effect on a fighter: a shield, poison, more speed. When it ends, all its changes are undone.
struct EnchantmentModule : DamageSupport {
    enum class TargetType { Owner, Target };
    enum class BattleSideValue { Owner, Enemy, Player1 };
    enum class HealType { None, Percent, Value };
    enum class EventSide { Player, Enemy };

    bool useLifeTime = false;  ///< without it, the enchantment lasts until it is cancelled
    float lifeTime = 0;
    bool allowMultipleUse = false;  ///< a fighter can have it several times
    TargetType target = TargetType::Owner;
    bool denyBossEnemy = false;

    std::shared_ptr<Template> fx;      ///< follows the fighter
    bool fxOffsetOfCenterUse = false;  ///< at an offset from the fighter's centre, instead of above the ground
    glm::vec3 fxOffsetOfCenterValue{0};
    std::optional<Colour> fxMaterial;  ///< colour over the fighter's body
    std::shared_ptr<Template> firstTimeFx;

    bool doIgnoreObstaclesDamage = false, doHidden = false, doUnbreakable = false, doStunned = false;
    bool allowWalkThroughEnemies = false, allowWalkThroughWalls = false;
    bool setBattleSideEnable = false;
    BattleSideValue battleSideValue = BattleSideValue::Owner;

    HealType heal = HealType::None;  ///< once, at the start
    float healValue = 0;
    bool useVampire = false;
    float vampirePercent = 0;  ///< of the owner's full health, for each dead enemy
    bool extraLife = false;
    float extraLifeHPPercent = 0;  ///< part of the full health, from 0 to 1

    std::vector<StatsModificator> stats;
    bool statsEnabledRules = false, statsEnabledHP = false;
    glm::vec2 statsEnabledHPRange{0, 100};  ///< `stats` apply only while the owner's health is between these percents

    bool useShield = false, shieldOnlyFromBoss = false;
    std::vector<ShieldItem> shieldItems;

    std::vector<ExecuteAdditionAbility> sideEffects;  ///< abilities that end with the enchantment
    bool doOnEnemyDie = false, doOnHit = false;       ///< reacts to deaths or hits on the other side
    EventSide doOnDieEventSource = EventSide::Player, doOnHitEventSource = EventSide::Player;
    std::vector<ExecuteAdditionAbility> enemyDieActions, onHitActions;

    float ratePerTarger = 0;  ///< hits a second on the fighter; 0: only one
    bool stopExecuteRulesEnable = false, stopExecuteRuleWhenAllDead = false;  ///< ends when all on its side are dead

    EnchantmentModule() { damageType = DamageType::None; }
    static Routine Run(AbilityExecution);
    /// Throws when one of the changes could never be undone.
    void Check() const;

    FIELDS_WITH_BASE(EnchantmentModule, DamageSupport, useLifeTime, lifeTime, allowMultipleUse, target, denyBossEnemy,
                     fx, fxOffsetOfCenterUse, fxOffsetOfCenterValue, fxMaterial, firstTimeFx, doIgnoreObstaclesDamage,
                     doHidden, doUnbreakable, doStunned, allowWalkThroughEnemies, allowWalkThroughWalls,
                     setBattleSideEnable, battleSideValue, heal, healValue, useVampire, vampirePercent, extraLife,
                     extraLifeHPPercent, stats, statsEnabledRules, statsEnabledHP, statsEnabledHPRange, useShield,
                     shieldOnlyFromBoss, shieldItems, sideEffects, doOnEnemyDie, doOnHit, doOnDieEventSource,
                     doOnHitEventSource, enemyDieActions, onHitActions, ratePerTarger, stopExecuteRulesEnable,
                     stopExecuteRuleWhenAllDead)
};
NAMES(EnchantmentModule::TargetType, Owner, Target)
NAMES(EnchantmentModule::BattleSideValue, Owner, Enemy, Player1)
NAMES(EnchantmentModule::HealType, None, Percent, Value)
NAMES(EnchantmentModule::EventSide, Player, Enemy)
