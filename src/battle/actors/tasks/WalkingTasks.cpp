#include "battle/actors/tasks/WalkingTasks.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"
#include "engine/world/Layers.h"

static glm::vec3 Turned(glm::vec3 way, float degrees) {
    return FromAngles({0, degrees, 0}) * way;
}
static glm::vec3 Reflected(glm::vec3 way, glm::vec3 normal) {
    return Flat(glm::reflect(way, Normalized(Flat(normal))));
}
static float Between(float from, float to) {
    return Engine::Random().Range(from, to);
}
static unsigned WallsAndEnemies() {
    return Layers::Mask({"Wall", "LevelWall", "Enemy", "Water"});
}
static unsigned Walls() {
    return Layers::Mask({"Wall", "LevelWall", "Water"});
}

// ---- BTWalkToTargetAction

void BTWalkToTargetAction::OnCreate() {
    EnemyTask::OnCreate();
    if (speedMultiplier > 0) return;
    speedMultiplier = 1;
    throw Error("speedMultiplier must be above 0");
}

void BTWalkToTargetAction::OnStart() {
    Self().movementSpeed.SetValue(Self().movementSpeed.Value() * speedMultiplier);
    targetPosition = *target ? (*target)->Position() : *point;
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
    Self().movementSpeed.SetValue(Self().movementSpeed.Value() / speedMultiplier);
    Stop();
}

// ---- BTWalkToWall

glm::vec3 BTWalkToWall::Way() {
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

// ---- BTAngleMovingAction

void BTAngleMovingAction::OnStart() {
    direction = Flat(Owner().Forward());
    Bounce();
}

TaskStatus BTAngleMovingAction::OnTick() {
    if (AITools::IsAgentOnDestination(Agent())) Bounce();
    return TaskStatus::Running;
}

/// Outside of any walls it stays where it is.
void BTAngleMovingAction::Bounce() {
    for (int attempt = 0; attempt < 16; ++attempt) {
        if (auto hit = GoToWall(direction, WallsAndEnemies())) {
            direction = Reflected(direction, hit->normal);
            return;
        }
        direction = AITools::GetRandomDirection();
    }
}

// ---- BTAngleMoveToTargetAction

void BTAngleMoveToTargetAction::OnStart() {
    if (!*target) return;
    glm::vec3 way = (*target)->Position() - Position();
    GoToWall(Turned(way, Between(minAngle, maxAngle)), Layers::Mask({"Wall", "Enemy"}));
}

TaskStatus BTAngleMoveToTargetAction::OnTick() {
    return DoneWhen(AITools::IsAgentOnDestination(Agent()));
}

// ---- BTRandomPositionAction

void BTRandomPositionAction::OnStart() {
    auto isGood = [this](glm::vec3 place) { return IsGoodPlace(place); };
    auto place =
        AITools::GetReachableRandomPosition(Agent(), minDistance, maxDistance, Navigation::Area("Walkable"), isGood);
    if (place != glm::vec3(0)) Agent().SetDestination(place);
}

bool BTRandomPositionAction::IsGoodPlace(glm::vec3 place) const {
    if (minNearDistance > 0 && *target && glm::distance(place, (*target)->Position()) < minNearDistance) return false;
    return !directMovement || !AITools::FindBetween(Position(), place, Walls());
}

TaskStatus BTRandomPositionAction::OnTick() {
    return DoneWhen(AITools::IsAgentOnDestination(Agent()));
}

// ---- WalkWithFixedAngleToTarget

glm::vec3 WalkWithFixedAngleToTarget::NextCorner() const {
    glm::vec3 goal = (*target)->Position();
    auto path = Agent().PathTo(goal);
    return path.status == NavPath::Status::Complete && path.corners.size() > 1 ? path.corners[1] : goal;
}

/// The line of the board that lies nearest.
float WalkWithFixedAngleToTarget::Heading(glm::vec3 way) const {
    float angle = glm::degrees(std::atan2(way.x, way.z));
    auto snap = [&](float step) { return step * std::nearbyint(angle / step); };
    if (!allowDiagonal) return snap(90);
    return allowVerticalHorizontal ? snap(45) : snap(90) + 45;
}

void WalkWithFixedAngleToTarget::OnStart() {
    startedAt = Engine::Time().Real();
    ticks = 0;
    canNotFindTarget = true;
    if (!*target) return;
    float heading = Heading(NextCorner() - Position()), beside = allowDiagonal && allowVerticalHorizontal ? 45 : 90;
    glm::vec3 from = Flat(Position());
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
    if (++ticks < 2 || passed < 0.05) return TaskStatus::Running;
    return DoneWhen(passed > maxWait || canNotFindTarget || AITools::IsAgentOnDestination(Agent(), true));
}
