#include "battle/actors/enemies/EnemyMovementController.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/navigation/NavAgent.h"

void EnemyMovementController::OnCreate() {
    enemy = Owner().Find<Enemy>();
    agent = Owner().Find<NavAgent>();
    animation = Owner().Find<EnemyAnimationController>();
}

void EnemyMovementController::OnLateFrame() {
    if (!enemy || !agent || !animation) return;
    float speed = agent->IsEnabled() ? glm::length(agent->Velocity()) : 0;
    if (agent->speed > 0) animation->SetWalkRunBlend(speed / agent->speed);
    SetRunning(speed > 0.01f);
    if (canFly) SetFlying(Owner().Position().y > 0.15f);
}

void EnemyMovementController::SetRunning(bool on) {
    animation->SetIsRun(on);
    if (std::exchange(isRunning, on) == on) return;
    auto& events = Runtime::EventService().Battle;
    (on ? events.EnemyRunStart : events.EnemyRunEnd).Publish(*enemy);
}

void EnemyMovementController::SetFlying(bool on) {
    animation->SetInFly(on);
    if (std::exchange(isFlying, on) == on) return;
    auto& events = Runtime::EventService().Battle;
    (on ? events.EnemyJumpStart : events.EnemyJumpEnd).Publish(*enemy);
}
