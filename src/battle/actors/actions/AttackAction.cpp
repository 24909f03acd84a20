/*
 * `Execute` starts an attack when the cooldown is over, and `Land` executes its ability later. The
 * sign of `attackActionDelay` chooses one way to `Land`, the animation's event or `LandLater`, so
 * that an attack doesn't land by both.
 */
#include "battle/actors/actions/AttackAction.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "engine/base/Time.h"

void AttackAction::Initialize(Component& runner) {
    EnemyAction::Initialize(runner);
    owner = &runner;
}

void AttackAction::Enter() {
    wasFired = false;
    if (attackActionDelay < 0 && Animation()) blow = Animation()->OnAttackEvent.Subscribe([this] { Land(); });
}

void AttackAction::Exit() {
    if (blow) blow->Dispose();
}

void AttackAction::Execute() {
    if (CanAttack() && !(fireOnce && wasFired)) Strike();
}

/// An enemy can't attack while its attack speed is 0, for example while it is frozen.
bool AttackAction::CanAttack() const {
    return Self().attackSpeed.Value() > 0 && Engine::Time().Game() >= readyAt;
}

void AttackAction::Strike() {
    wasFired = true;
    // At an attack speed of 0.5, the next attack is ready after 2 seconds. `CanAttack` has already
    // ruled out a division by 0.
    readyAt = Engine::Time().Game() + 1 / Self().attackSpeed.Value();
    if (Animation()) Animation()->Attack();
    if (attackActionDelay >= 0) owner->Run(LandLater(attackActionDelay / AttackSpeedFactor()));
}

Routine AttackAction::LandLater(float seconds) const {
    co_await Seconds(seconds);
    // The enemy may have died during the delay.
    if (!Self().isDie) Land();
}

void AttackAction::Land() const {
    // The target is asked for again, since it may have gone after the attack began.
    if (target()) Attack().ActivateAttackAbility(switchMarkerAttackSpawn.Get());
}
