#pragma once

#include <vector>

#include "battle/actors/combat/AttackType.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Component.h"

class BattleSide;
class Combat;

/// The side of a fighter that hurts others: how strong it is, and whom it aims at.
class Attacker : public Component {
public:
    struct PowerValue {
        int value;
        bool isCritical, isDeadShot;
    };
    struct AimedTarget {
        Ref<Combat> target;
        bool isTempTarget = false;  ///< a wall stands between them, and before all others too
    };

    IFloatVariable* power = nullptr;  ///< damage of one attack
    IFloatVariable* criticalPercent = nullptr;
    IFloatVariable* criticalMultiplicator = nullptr;
    RuntimeFloatVariable plusBossCriticalChance{IFloatVariable::RoundModeType::None};
    RuntimeFloatVariable plusBossCriticalMultiplicator{IFloatVariable::RoundModeType::None};
    RuntimeFloatVariable deadShotPercent{IFloatVariable::RoundModeType::None};
    Signal<> BeforeDestroy;

    const ::BattleSide* BattleSide() const { return battleSide; }
    void SetBattleSide(const ::BattleSide&);  ///< its object moves to the side's layer

    /// Whoever it could aim at, the nearest first.
    std::vector<Combat*> FindForAimObjects() const;
    /// The nearest that it can see, else the nearest.
    AimedTarget FindFullAimObject() const;
    Combat* FindAimObject() const { return FindFullAimObject().target.Get(); }

    /// How strong one hit is: chance decides whether it is critical, or takes all that the target has.
    virtual PowerValue CalculatePower(float modificator, AttackType, bool fromDPS, const Combat& to) const;
    /// A half goes to the even neighbour, but something is never nothing.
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
