/*
 * Turns enemies, or single parts of them, in various ways: along their movement, towards a target,
 * by a fixed angle, at random or step by step to a goal. Tasks with a `duration` of 0 have no
 * timer and go on until the tree ends them.
 */
#include "battle/actors/tasks/FacingTasks.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "core/Runtime.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Time.h"
#include "sound/SoundsManager.h"

void BTWatchProgradeAction::OnStart() {
    lastPosition = Position();
    if (duration > 0) StartTimer(duration);
}

TaskStatus BTWatchProgradeAction::OnTick() {
    // The way covered since the last tick is the direction to look in.
    Turn(Owner(), Position() - std::exchange(lastPosition, Position()), rotationSpeed);
    return DoneWhen(duration > 0 && durationComplete);
}

void BTWatchToTargetAction::OnStart() {
    if (duration > 0) StartTimer(duration);
}

void BTWatchToTargetAction::OnCreate() {
    Wrap([this] { return Seen(); }, rotationSpeed, offset, *ownerTransform);
}

Object* BTWatchToTargetAction::Seen() const {
    if (*target) return target->Get();
    auto* nearest = Attack().FindAimObject();
    return nearest ? &nearest->Owner() : nullptr;
}

TaskStatus BTRotationAction::OnTick() {
    // For 90 degrees in 0.5 seconds, a frame of 0.02 turns by 3.6. The lower limit avoids a
    // division by 0.
    float step = angleToRotate / std::max(timeToRotate, 0.01f) * Engine::Time().Delta();
    Owner().SetRotation(FromAngles({0, step, 0}) * Owner().Rotation());
    // The aim moves along with the turn, to a point straight ahead.
    Attack().lookOn = Position() + Owner().Forward();
    return DoneWhen(durationComplete);
}

void BTSetRandomRotation::OnStart() {
    if (angles.empty()) return;
    float picked = AnyOf(angles);
    Owner().SetRotation(FromAngles({0, picked + 180, 0}));
}

void RotateTowardsPart::OnStart() {
    Runtime::SoundsManager().Gameplay.Enemy.PlayEnemyRotationStart(Self().BaseName, Owner());
}

void RotateTowardsPart::OnEnd() {
    // Unlike at the start, the sounds are looked up with Find() and skipped if there are none.
    if (auto* sounds = SoundsManager::Find()) sounds->Gameplay.Enemy.PlayEnemyRotationEnd(Self().BaseName, Owner());
}

glm::quat RotateTowardsPart::Goal() const {
    if (!*target) return FromAngles(*targetRotation);
    glm::vec3 way = (*target)->Position() - (*source)->Position();
    if (*onlyY) way = Flat(way);
    // The flat variant turns the x axis towards the target, round z.
    return usePhysics2D ? glm::angleAxis(std::atan2(way.y, way.x), glm::vec3(0, 0, 1)) : LookAlong(way);
}

TaskStatus RotateTowardsPart::OnTick() {
    if (!*source) return TaskStatus::Failure;
    glm::quat now = (*source)->Rotation(), goal = Goal();
    // The dot product is the cosine of half the angle. Its sign is dropped because q and -q are
    // the same rotation, and the limit of 1 keeps rounding errors out of acos. The step below is a
    // share of this angle: with 90 degrees left and a maximum of 10, a ninth of the way per tick.
    float angle = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(now, goal)), 1.f)));
    if (angle < *rotationEpsilon) return TaskStatus::Success;
    (*source)->SetRotation(glm::slerp(now, goal, std::min(*maxLookAtRotationDelta / angle, 1.f)));
    return TaskStatus::Running;
}
