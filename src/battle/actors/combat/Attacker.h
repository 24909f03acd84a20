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
        bool isTempTarget = false;  ///< none of several targets is in sight, so this is just the nearest
    };

    IFloatVariable* power = nullptr;  ///< damage of one attack
    IFloatVariable* criticalPercent = nullptr;
    IFloatVariable* criticalMultiplicator = nullptr;
    RuntimeFloatVariable plusBossCriticalChance{IFloatVariable::RoundModeType::None};
    RuntimeFloatVariable plusBossCriticalMultiplicator{IFloatVariable::RoundModeType::None};
    RuntimeFloatVariable deadShotPercent{IFloatVariable::RoundModeType::None};
    Signal<> BeforeDestroy;

    const ::BattleSide* BattleSide() const { return battleSide; }
    void SetBattleSide(const ::BattleSide&);  ///< also moves its object to the side's layer

    /// All fighters that it could aim at, the nearest first.
    std::vector<Combat*> FindForAimObjects() const;
    /// The nearest target in sight, or else the nearest behind a wall.
    AimedTarget FindFullAimObject() const;
    Combat* FindAimObject() const { return FindFullAimObject().target.Get(); }

    /// The power of one hit. Chance decides whether it is critical, or a dead shot that takes all the target's health.
    virtual PowerValue CalculatePower(float modificator, AttackType, bool fromDPS, const Combat& to) const;
    /// Rounds to the nearest whole number, a half to the even one. What lies between 0 and 1 becomes 1.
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
