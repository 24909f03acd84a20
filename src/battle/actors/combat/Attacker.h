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
        bool isTempTarget = false;  ///< walls hide this and all other targets, so the search for a visible one goes on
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
    /// The nearest opponent who isn't hidden by a wall, or else the nearest one.
    AimedTarget FindFullAimObject() const;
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
