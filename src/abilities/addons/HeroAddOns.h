#pragma once

#include "abilities/addons/CoreFn.h"
#include "engine/world/Object.h"
#include "settings/catalogue/Ability.h"

class PlayerAttack;

/// Base class of add-ons that stop the hero's attacks for a while. When the add-on ends, he can attack again, even if
/// something else has also stopped his attacks. For other owners they do nothing.
class AttackHoldingFn : public CoreFn {
public:
    void OnDestroy() override { Free(); }
    FIELDS_WITH_BASE(AttackHoldingFn, CoreFn)

protected:
    /// Finds the owner's PlayerAttack. Returns false when the owner isn't the hero.
    bool FindHero();
    void Hold();
    void Free();
    void Animate(std::string_view parameter, bool on) const;

    Ref<PlayerAttack> playerAttack;

private:
    bool holds = false;
};

/// After every fifth attack, the hero jumps and causes an explosion when he lands.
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

/// The hero spins a blade around himself instead of shooting.
class BladeSwirlControl : public AttackHoldingFn {
public:
    void OnStart() override;
    void OnDestroy() override;
    FIELDS_WITH_BASE(BladeSwirlControl, AttackHoldingFn)
};
