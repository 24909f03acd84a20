#pragma once

#include <vector>

#include "battle/actors/combat/AttackType.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Component.h"

class BattleSide;
class Combat;

/// The attacking part of a fighter: how strong its attacks are, and whom it aims at.
class Attacker : public Component {
public:
    struct PowerValue {
        int value;
        bool isCritical, isDeadShot;
    };
    struct AimedTarget {
        Ref<Combat> target;
        /// True: there are several targets, but all are behind walls or shields. So the search for one in reach goes
        /// on.
        bool isTempTarget = false;
    };

    IFloatVariable* power = nullptr;  ///< an enemy's damage per attack; the hero's damage per second
    IFloatVariable* criticalPercent = nullptr;
    IFloatVariable* criticalMultiplicator = nullptr;
    RuntimeFloatVariable plusBossCriticalChance{IFloatVariable::RoundModeType::None};
    RuntimeFloatVariable plusBossCriticalMultiplicator{IFloatVariable::RoundModeType::None};
    RuntimeFloatVariable deadShotPercent{IFloatVariable::RoundModeType::None};
    Signal<> BeforeDestroy;

    const ::BattleSide* BattleSide() const { return battleSide; }
    void SetBattleSide(const ::BattleSide&);  ///< also moves the fighter's object to the physics layer of that side

    /// All opponents that this fighter could aim at, the nearest first.
    std::vector<Combat*> FindForAimObjects() const;
    /// The nearest opponent in reach. If all are behind walls or shields, `current` if he can still be aimed at, or
    /// else the nearest one. So a fighter who searches in each frame doesn't keep turning from one to another.
    AimedTarget FindFullAimObject(Combat* current = nullptr) const;
    /// Whether a shot at this opponent meets him or another one, and neither a wall nor a shield before.
    bool CanReach(const Combat&) const;
    Combat* FindAimObject() const { return FindFullAimObject().target.Get(); }

    /// The damage of one hit. Chance decides whether the hit is critical, or a "dead shot" that
    /// takes all the target's health.
    virtual PowerValue CalculatePower(float modificator, AttackType, bool fromDPS, const Combat& to) const;
    /// Rounds to the nearest whole number, a half to the even one. Values between 0 and 1 become 1, so
    /// that a weak hit still does damage.
    static int RoundPowerValue(float);

    void OnDestroy() override { BeforeDestroy.Raise(); }

protected:
    virtual bool AllowCritical() const { return true; }
    bool RollDeadShot(AttackType) const;
    PowerValue WithCritical(float value, AttackType, const Combat& to) const;

private:
    const ::BattleSide* battleSide = nullptr;

public:
    FIELDS(Attacker)
};
