/*
 * Walks an enemy to a target, a point, a wall or the next cell of a grid. OnStart works out one
 * destination and gives it to the navigation agent, OnTick only checks whether the enemy has
 * arrived, and OnEnd stops the agent. A target that moves afterwards is therefore not followed
 * until the task starts again.
 */
#include "battle/actors/tasks/WalkingTasks.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"
#include "engine/world/Layers.h"

static float Between(float from, float to) {
    return Engine::Random().Range(from, to);
}

// ---- BTWalkToTargetAction

void BTWalkToTargetAction::Check() const {
    if (speedMultiplier <= 0) throw Error("speedMultiplier must be above 0");
}

void BTWalkToTargetAction::OnStart() {
    // The added amount is kept, so that OnEnd can take off exactly as much. A speed of 4 with a
    // multiplier of 2.5 adds 6; a speed of 0 or less adds nothing.
    addedSpeed = std::max(Self().movementSpeed.Value(), 0.f) * (speedMultiplier - 1);
    Self().movementSpeed.Add(addedSpeed);
    targetPosition = *target ? (*target)->Position() : *point;
    // The two axes vary independently, so the place lies in a square: at 2, a corner is about 2.8
    // away.
    if (float off = maxDestinationRadiusDeviation; off > 0) {
        targetPosition.x += Between(-off, off);
        targetPosition.z += Between(-off, off);
    }
    Agent().SetStopped(false);
    Agent().SetDestination(targetPosition);
}

TaskStatus BTWalkToTargetAction::OnTick() {
    bool isThere = glm::distance(targetPosition, Position()) < Agent().stoppingDistance;
    return DoneWhen(isThere || AITools::IsAgentOnDestination(Agent()));
}

void BTWalkToTargetAction::OnEnd() {
    // The speed isn't simply reset, because other effects may have changed it meanwhile.
    Self().movementSpeed.Add(-addedSpeed);
    Stop();
}

// ---- BTWalkToWall

glm::vec3 BTWalkToWall::Way() {
    // The first walk takes a random direction. Later ones reflect the last direction at the wall
    // that was hit, so both values have to outlive a single run of the task.
    if (randomDirection)
        return lastDirection =
                   lastDirection == glm::vec3(0) ? AITools::GetRandomDirection() : Reflected(lastDirection, lastNormal);
    if (lastLookOnPosition) return Attack().lookOn.value_or(glm::vec3(0)) - Position();
    return (*target)->Position() - Position();
}

void BTWalkToWall::OnStart() {
    if (!randomDirection && !*target) return;
    if (auto hit = GoToWall(Turned(Way(), Between(minAngle, maxAngle)), WallsAndEnemies())) lastNormal = hit->normal;
}

TaskStatus BTWalkToWall::OnTick() {
    return DoneWhen(AITools::IsAgentOnDestination(Agent()));
}

// ---- BTAngleMoveToTargetAction

void BTAngleMoveToTargetAction::OnStart() {
    if (!*target) return;
    glm::vec3 way = (*target)->Position() - Position();
    // The last argument is a mask of areas, hence the shift of the area's index.
    GoToWall(Turned(way, Between(minAngle, maxAngle)), Layers::Mask({"Wall", "Enemy"}),
             1u << Navigation::Area("Walkable"));
}

TaskStatus BTAngleMoveToTargetAction::OnTick() {
    return DoneWhen(AITools::IsAgentOnDestination(Agent()));
}

// ---- BTRandomPositionAction

void BTRandomPositionAction::OnCreate() {
    Wrap(ObjectIn(target), directMovement, maxDistance, minDistance, minNearDistance, Navigation::Area("Walkable"));
}

bool BTRandomPositionAction::IsDone() const {
    return AITools::IsAgentOnDestination(Agent());
}

// ---- WalkWithFixedAngleToTarget

glm::vec3 WalkWithFixedAngleToTarget::NextCorner() const {
    glm::vec3 goal = (*target)->Position();
    auto path = Agent().PathTo(goal);
    // The first corner is where the path starts, so the second is the next place to head for.
    // Without a complete path, the enemy heads straight for the target.
    return path.status == NavPath::Status::Complete && path.corners.size() > 1 ? path.corners[1] : goal;
}

/// Of the directions that are allowed, returns the one nearest to `way`, in degrees.
float WalkWithFixedAngleToTarget::Heading(glm::vec3 way) const {
    // The angle is 0 along z and 90 along x, which matches Turned({0, 0, 1}, angle) in OnStart.
    float angle = glm::degrees(std::atan2(way.x, way.z));
    auto snap = [&](float step) { return step * std::nearbyint(angle / step); };
    if (!allowDiagonal) return snap(90);
    return allowVerticalHorizontal ? snap(45) : snap(90) + 45;
}

void WalkWithFixedAngleToTarget::OnStart() {
    startedAt = Engine::Time().Real();
    ticks = 0;
    // Stays true unless a free direction turns up below, and lets OnTick end the task early.
    canNotFindTarget = true;
    if (!*target) return;
    float heading = Heading(NextCorner() - Position()), beside = allowDiagonal && allowVerticalHorizontal ? 45 : 90;
    glm::vec3 from = Flat(Position());
    // The best heading comes first, then its neighbours on either side. The first one that has no
    // wall within the step and has ground near its end is taken.
    for (float angle : {heading, heading + beside, heading - beside}) {
        glm::vec3 way = Turned({0, 0, 1}, angle);
        if (Engine::Physics().Ray(from + glm::vec3(0, 0.5f, 0), way, stepDistance, Walls())) continue;
        auto place = Engine::Navigation().NearestPoint(from + way * stepDistance, Agent().radius * 2);
        if (std::isinf(place.x)) continue;
        canNotFindTarget = false;
        Agent().SetStopped(false);
        return Agent().SetDestination(place);
    }
}

TaskStatus WalkWithFixedAngleToTarget::OnTick() {
    double passed = Engine::Time().Real() - startedAt;
    // Nothing is decided before the second tick and 0.05 seconds, so even a start without a target
    // keeps the task running that long.
    if (++ticks < 2 || passed < 0.05) return TaskStatus::Running;
    return DoneWhen(passed > maxWait || canNotFindTarget || AITools::IsAgentOnDestination(Agent(), true));
}
