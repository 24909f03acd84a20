/*
 * Lets a behaviour tree control a fighter's attacks. BTAttackAction prepares the wrapped action
 * once in OnCreate, then exchanges ability and clip around each run, while the smaller tasks
 * trigger an attack or change a single setting.
 */
#include "battle/actors/tasks/AttackTasks.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Log.h"

void BTAttackAction::OnCreate() {
    // The target is passed as a function, so it is looked up when the action asks for it, not when
    // the task is created.
    Wrap([this] { return Attack().FindAimObject(); }, manualAttackActionDelay, fireOnce, *switchMarkerAttackSpawn);
    if (animationClip) otherClip.emplace(animationClipName, animationClip).Initialize(Runner());
}

void BTAttackAction::OnStart() {
    // Must come before the event, which carries the id of the ability now in use.
    if (ability) Attack().attackAbility = ability;
    // The tree may start this task in every frame until the enemy can attack, so the event is
    // published only for a real attack.
    bool strikes = !fireOnce || rule->CanAttack();
    if (auto& attack = Attack().attackAbility; strikes && attack && !attack->id.empty())
        BattleEvents().EnemyAttackStart.Publish({Body(), attack->id});
    // The clip is exchanged before the base class starts the attack, and put back in OnEnd after
    // the base class has ended it.
    if (otherClip) otherClip->Enter();
    ActionTask::OnStart();
}

void BTAttackAction::OnAbort() {
    Log::Info("Abort");
}

void BTAttackAction::OnEnd() {
    ActionTask::OnEnd();
    if (!otherClip) return;
    otherClip->Exit();
    if (Animation()) Animation()->SetInAttack(false);
}

void AttackOnCollisionAction::OnTriggerEnter(Object& other) {
    // Objects without Combat, and fighters on a layer other than the target's, trigger nothing.
    if (other.Find<Combat>() && other.layer == Self().BattleSide().CollisionLayerTarget)
        Attack().ActivateAttackAbility();
}

void ChangeAttackAnimationMul::OnStart() {
    if (Animation()) Animation()->SetAttackSpeedMul(value);
}

void BTSetAllowAttackAction::OnStart() {
    // The setting stays after the task has ended, until something else changes it.
    if (auto* hero = Owner().Find<PlayerAttack>()) hero->allowAttack = *value;
}
