#pragma once

#include "battle/actors/actions/BaseAction.h"
#include "engine/base/Signal.h"
#include "engine/flow/Routine.h"

class Combat;

/// Attacks as often as the enemy's attack speed allows or, with `fireOnce`, once. The attack's ability is executed at
/// the event of the attack's animation or, if `attackActionDelay` isn't negative, that many seconds after the attack
/// began. The delay is shorter while the enemy attacks faster than usual.
class AttackAction : public EnemyAction {
public:
    using Victim = std::function<Combat*()>;
    AttackAction(Victim target, float attackActionDelay, bool fireOnce, Ref<Object> marker)
        : switchMarkerAttackSpawn(marker),
          target(std::move(target)),
          attackActionDelay(attackActionDelay),
          fireOnce(fireOnce) {}
    AttackAction(Victim target, bool fireOnce, Ref<Object> marker)
        : AttackAction(std::move(target), -1, fireOnce, marker) {}

    void Initialize(Component& owner) override;
    void Enter() override;
    void Exit() override;
    void Execute() override;
    bool CanAttack() const;

private:
    void Strike();
    void Land() const;
    Routine LandLater(float seconds) const;

    Component* owner = nullptr;
    Ref<Object> switchMarkerAttackSpawn;  // where the attack starts; if empty, at the enemy
    Victim target;
    float attackActionDelay;
    bool fireOnce, wasFired = false;
    double readyAt = 0;
    Handle blow;
};
