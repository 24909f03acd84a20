#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"
#include "engine/draw/Colour.h"

/// A change of one of a fighter's stats.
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
    /// True: changes the initial value, such as the full health, instead of the current one.
    bool affectInitial = false;
    FIELDS(StatsModificator, type, action, value, affectInitial)
};
NAMES(StatsModificator::StatsType, Power, HP, MovementSpeed, AttackSpeed, CriticalChance, MissChance, AdditionPower,
      PlusAttackBoss, PlusAttackNoneBoss, DeadShotChance)
NAMES(StatsModificator::ActionType, Multiply, Set, Add)

enum class ShieldItemAction { Reject, ExecuteAbility };
NAMES(ShieldItemAction, Reject, ExecuteAbility)

/// One effect of a shield.
struct ShieldItem {
    float percent = 100;  ///< how much of a hit is absorbed or, with ExecuteAbility, returned as damage
    ShieldItemAction action = ShieldItemAction::Reject;
    std::vector<ExecuteAdditionAbility> executeAbility;  ///< abilities that are started on the attacker
    FIELDS(ShieldItem, percent, action, executeAbility)
};

/// A temporary effect on a fighter, such as a shield, poison or more speed. When it ends, all its changes are undone.
struct EnchantmentModule : DamageSupport {
    enum class TargetType { Owner, Target };
    enum class BattleSideValue { Owner, Enemy, Player1 };
    enum class HealType { None, Percent, Value };
    enum class EventSide { Player, Enemy };

    bool useLifeTime = false;  ///< false: the enchantment lasts until it is cancelled
    float lifeTime = 0;
    bool allowMultipleUse = false;  ///< true: a fighter can have this enchantment several times at once
    TargetType target = TargetType::Owner;
    bool denyBossEnemy = false;

    std::shared_ptr<Template> fx;  ///< effect that follows the fighter
    /// True: `fx` is placed at an offset from the fighter's centre, otherwise 0.5 units above the ground.
    bool fxOffsetOfCenterUse = false;
    glm::vec3 fxOffsetOfCenterValue{0};
    std::optional<Colour> fxMaterial;  ///< colour of the fighter's whole body
    std::shared_ptr<Template> firstTimeFx;

    bool doIgnoreObstaclesDamage = false, doHidden = false, doUnbreakable = false, doStunned = false;
    bool allowWalkThroughEnemies = false, allowWalkThroughWalls = false;
    bool setBattleSideEnable = false;
    BattleSideValue battleSideValue = BattleSideValue::Owner;

    HealType heal = HealType::None;  ///< heals the fighter once, in the beginning
    float healValue = 0;
    bool useVampire = false;
    /// Health that the fighter gets for each dead enemy, in percent of the owner's full health.
    float vampirePercent = 0;
    bool extraLife = false;
    float extraLifeHPPercent = 0;  ///< health after an extra life, as a part of the full health (0.5: half)

    std::vector<StatsModificator> stats;
    bool statsEnabledRules = false, statsEnabledHP = false;
    /// If `statsEnabledRules` and `statsEnabledHP` are true, the enchantment changes `stats` only while the owner's
    /// health is in this range, in percent of the full health.
    glm::vec2 statsEnabledHPRange{0, 100};

    bool useShield = false, shieldOnlyFromBoss = false;
    std::vector<ShieldItem> shieldItems;

    std::vector<ExecuteAdditionAbility> sideEffects;  ///< started with the enchantment, and cancelled when it ends
    /// Start `enemyDieActions` when an opponent of the owner dies, and `onHitActions` when one is hit. The two event
    /// sources must name the opponents' side, so `Enemy` for abilities of the hero. Otherwise nothing happens.
    bool doOnEnemyDie = false, doOnHit = false;
    std::shared_ptr<GameEvent> enemyDieEvent;  ///< has no effect
    EventSide doOnDieEventSource = EventSide::Player, doOnHitEventSource = EventSide::Player;
    std::vector<ExecuteAdditionAbility> enemyDieActions, onHitActions;

    float ratePerTarger = 0;  ///< how often the fighter is hit per second; 0: only once
    /// If both are true, the enchantment ends when nobody is alive on the side where the fighter was before. So an
    /// enemy that was charmed to fight for the hero does so only while there are other enemies.
    bool stopExecuteRulesEnable = false, stopExecuteRuleWhenAllDead = false;

    EnchantmentModule() { damageType = DamageType::None; }
    static Routine Run(AbilityExecution);
    /// Throws when the settings contain a change that can't be undone.
    void Check() const;

    FIELDS_WITH_BASE(EnchantmentModule, DamageSupport, useLifeTime, lifeTime, allowMultipleUse, target, denyBossEnemy,
                     fx, fxOffsetOfCenterUse, fxOffsetOfCenterValue, fxMaterial, firstTimeFx, doIgnoreObstaclesDamage,
                     doHidden, doUnbreakable, doStunned, allowWalkThroughEnemies, allowWalkThroughWalls,
                     setBattleSideEnable, battleSideValue, heal, healValue, useVampire, vampirePercent, extraLife,
                     extraLifeHPPercent, stats, statsEnabledRules, statsEnabledHP, statsEnabledHPRange, useShield,
                     shieldOnlyFromBoss, shieldItems, sideEffects, doOnEnemyDie, doOnHit, enemyDieEvent,
                     doOnDieEventSource, doOnHitEventSource, enemyDieActions, onHitActions, ratePerTarger,
                     stopExecuteRulesEnable, stopExecuteRuleWhenAllDead)
};
NAMES(EnchantmentModule::TargetType, Owner, Target)
NAMES(EnchantmentModule::BattleSideValue, Owner, Enemy, Player1)
NAMES(EnchantmentModule::HealType, None, Percent, Value)
NAMES(EnchantmentModule::EventSide, Player, Enemy)
