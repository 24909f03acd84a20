#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"
#include "engine/draw/Colour.h"

/// Changes one figure of a fighter.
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
    bool affectInitial = false;  ///< the full value, and not the present one
    FIELDS(StatsModificator, type, action, value, affectInitial)
};
NAMES(StatsModificator::StatsType, Power, HP, MovementSpeed, AttackSpeed, CriticalChance, MissChance, AdditionPower,
      PlusAttackBoss, PlusAttackNoneBoss, DeadShotChance)
NAMES(StatsModificator::ActionType, Multiply, Set, Add)

enum class ShieldItemAction { Reject, ExecuteAbility };
NAMES(ShieldItemAction, Reject, ExecuteAbility)

/// One layer of a shield.
struct ShieldItem {
    float percent = 100;  ///< takes so much off a hit, or hands so much of it on
    ShieldItemAction action = ShieldItemAction::Reject;
    std::vector<ExecuteAdditionAbility> executeAbility;  ///< upon the attacker
    FIELDS(ShieldItem, percent, action, executeAbility)
};

/// Something that lies on a fighter for a while: a shield, poison, a rush. At its end everything is as it was.
struct EnchantmentModule : DamageSupport {
    enum class TargetType { Owner, Target };
    enum class BattleSideValue { Owner, Enemy, Player1 };
    enum class HealType { None, Percent, Value };
    enum class EventSide { Player, Enemy };

    bool useLifeTime = false;  ///< else it lasts until something ends it
    float lifeTime = 0;
    bool allowMultipleUse = false;  ///< several of it may lie on one fighter
    TargetType target = TargetType::Owner;
    bool denyBossEnemy = false;

    std::shared_ptr<Template> fx;      ///< goes along with the fighter
    bool fxOffsetOfCenterUse = false;  ///< it floats beside his middle, and not above the ground
    glm::vec3 fxOffsetOfCenterValue{0};
    std::optional<Colour> fxMaterial;  ///< over his body
    std::shared_ptr<Template> firstTimeFx;

    bool doIgnoreObstaclesDamage = false, doHidden = false, doUnbreakable = false, doStunned = false;
    bool allowWalkThroughEnemies = false, allowWalkThroughWalls = false;
    bool setBattleSideEnable = false;
    BattleSideValue battleSideValue = BattleSideValue::Owner;

    HealType heal = HealType::None;  ///< once, at the beginning
    float healValue = 0;
    bool useVampire = false;
    float vampirePercent = 0;  ///< of his full health, for each dead enemy
    bool extraLife = false;
    float extraLifeHPPercent = 0;  ///< a fraction of his full health

    std::vector<StatsModificator> stats;
    bool statsEnabledRules = false, statsEnabledHP = false;
    glm::vec2 statsEnabledHPRange{0, 100};  ///< only while the owner's health is between these percents

    bool useShield = false, shieldOnlyFromBoss = false;
    std::vector<ShieldItem> shieldItems;

    std::vector<ExecuteAdditionAbility> sideEffects;  ///< they end with it
    bool doOnEnemyDie = false, doOnHit = false;       ///< for each of the other side that dies or is hit
    EventSide doOnDieEventSource = EventSide::Player, doOnHitEventSource = EventSide::Player;
    std::vector<ExecuteAdditionAbility> enemyDieActions, onHitActions;

    float ratePerTarger = 0;  ///< damages him so many times a second; 0: only once
    bool stopExecuteRulesEnable = false, stopExecuteRuleWhenAllDead = false;  ///< it ends with his side's last fighter

    EnchantmentModule() { damageType = DamageType::None; }
    static Routine Run(AbilityExecution);
    /// Throws when it could never be undone.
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
