#pragma once

#include "abilities/addons/CoreFn.h"
#include "engine/world/Object.h"
#include "settings/catalogue/Ability.h"

class PlayerAttack;

/// An add-on that takes the hero's attack away for a while. However it ends, he gets it back. On others it does
/// nothing.
class AttackHoldingFn : public CoreFn {
public:
    void OnDestroy() override { Free(); }
    FIELDS_WITH_BASE(AttackHoldingFn, CoreFn)

protected:
    /// False when the owner isn't the hero.
    bool FindHero();
    void Hold();
    void Free();
    void Animate(std::string_view parameter, bool on) const;

    Ref<PlayerAttack> playerAttack;

private:
    bool holds = false;
};

/// After every fifth attack the hero leaps, and comes down with a blast.
class AngryBlastControl : public AttackHoldingFn {
public:
    void OnStart() override;

private:
    Routine Blast();

    std::shared_ptr<Ability> angryBlastMoveDebuf, angryBlastExecute, bigGroundStorm;
    int attackCount = 0;

public:
    FIELDS_WITH_BASE(AngryBlastControl, AttackHoldingFn, angryBlastMoveDebuf, angryBlastExecute, bigGroundStorm)
};

/// The hero whirls instead of shooting.
class BladeSwirlControl : public AttackHoldingFn {
public:
    void OnStart() override;
    void OnDestroy() override;
    FIELDS_WITH_BASE(BladeSwirlControl, AttackHoldingFn)
};
