#include "battle/actors/tasks/AttackTasks.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/tools/Common.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"

void BTAttackAction::OnCreate() {
    EnemyTask::OnCreate();
    animation = Owner().Find<EnemyAnimationController>();
}

void BTAttackAction::OnStart() {
    wasFired = false;
    if (ability) Attack().attackAbility = ability;
    if (animationClip) Owner().Find<Animator>()->ReplaceClip(animationClipName, animationClip);
    if (manualAttackActionDelay < 0) blow = animation->OnAttackEvent.Subscribe([this] { Land(); });
}

void BTAttackAction::OnEnd() {
    if (blow) blow->Dispose();
    if (!animationClip) return;
    Owner().Find<Animator>()->ReplaceClip(animationClipName, nullptr);
    animation->SetInAttack(false);
}

TaskStatus BTAttackAction::OnTick() {
    if (CanAttack() && !(fireOnce && wasFired)) Strike();
    return DoneWhen(fireOnce && !animation->InAttack());
}

/// One whose speed was taken waits until it comes back.
bool BTAttackAction::CanAttack() const {
    return Self().attackSpeed.Value() > 0 && Engine::Time().Game() >= readyAt;
}

void BTAttackAction::Strike() {
    wasFired = true;
    readyAt = Engine::Time().Game() + 1 / Self().attackSpeed.Value();
    if (auto& attack = Attack().attackAbility; attack && !attack->id.empty())
        Runtime::EventService().Battle.EnemyAttackStart.Publish({Owner(), attack->id});
    animation->Attack();
    if (manualAttackActionDelay >= 0) Run(LandLater(Delay()));
}

/// The faster it strikes, the sooner the blow lands.
float BTAttackAction::Delay() const {
    float usual = Self().attackSpeed.InitialValue, now = Self().attackSpeed.Value();
    if (std::abs(usual - now) <= 0.1f) return manualAttackActionDelay;
    return manualAttackActionDelay / (1 - Common::PercentChange(usual, now) / 100);
}

Routine BTAttackAction::LandLater(float seconds) const {
    co_await Seconds(seconds);
    Land();
}

void BTAttackAction::Land() const {
    if (Attack().FindAimObject()) Attack().ActivateAttackAbility(switchMarkerAttackSpawn->Get());
}

void AttackOnCollisionAction::OnTriggerEnter(Object& other) {
    if (other.Find<Combat>() && other.layer == Self().BattleSide().TargetLayer) Attack().ActivateAttackAbility();
}

void ChangeAttackAnimationMul::OnStart() {
    Owner().Find<EnemyAnimationController>()->attackSpeedMul = value;
}
