#pragma once

#include "abilities/addons/CoreFn.h"
#include "engine/world/Object.h"
#include "settings/catalogue/Ability.h"

class PlayerAttack;

/// Base class of add-ons that prevent the hero from attacking for a while. The attack is always restored at the end. On
/// other owners they do nothing.
class AttackHoldingFn : public CoreFn {
public:
    void OnDestroy() override { Free(); }
    FIELDS_WITH_BASE(AttackHoldingFn, CoreFn)

protected:
    /// Returns whether the owner is the hero.
    bool FindHero();
    void Hold();
    void Free();
    void Animate(std::string_view parameter, bool on) const;

    Ref<PlayerAttack> playerAttack;

private:
    bool holds = false;
};

/// After every fifth attack the hero jumps, and lands with an explosion.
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

/// The hero whirls a blade instead of shooting.
class BladeSwirlControl : public AttackHoldingFn {
public:
    void OnStart() override;
    void OnDestroy() override;
    FIELDS_WITH_BASE(BladeSwirlControl, AttackHoldingFn)
};
