/*
 * Works out late in the frame whether an enemy runs or flies, from its agent's velocity and its
 * height. The animation is told each time, but battle events are published only when the state
 * changes.
 */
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
    // A disabled agent counts as standing, whatever its velocity says.
    float speed = agent->IsEnabled() ? glm::length(agent->Velocity()) : 0;
    // Half of the full speed gives 0.5. An agent with speed 0 keeps the last blend, which avoids a
    // division by zero.
    if (agent->speed > 0) animation->SetWalkRunBlend(speed / agent->speed);
    SetIsRunning(speed > 0.01f);
    if (canFly) SetIsFlying(Owner().Position().y > 0.15f);
}

bool EnemyMovementController::IsRunning() const {
    return animation && animation->IsRun();
}

bool EnemyMovementController::IsFlying() const {
    return animation && animation->InFly();
}

void EnemyMovementController::SetIsRunning(bool on) {
    if (animation) animation->SetIsRun(on);
    // The last state is kept here and not read from the animation, which ignores changes during an
    // attack. Events therefore still follow the real movement.
    if (std::exchange(prevIsRunning, on) == on) return;
    auto& events = Runtime::EventService().Battle;
    (on ? events.EnemyRunStart : events.EnemyRunEnd).Publish(*enemy);
}

void EnemyMovementController::SetIsFlying(bool on) {
    if (animation) animation->SetInFly(on);
    if (std::exchange(prevIsFlying, on) == on) return;
    auto& events = Runtime::EventService().Battle;
    (on ? events.EnemyJumpStart : events.EnemyJumpEnd).Publish(*enemy);
}
