#include "battle/actors/tasks/PursuitTasks.h"

#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"
#include "engine/world/Layers.h"

void PursuitTask::Watch(const Object& target, float rotationSpeed) {
    Turn(Owner(), target.Position() - Position(), rotationSpeed);
    Attack().lookOn = target.Position();
}

void PursuitTask::Follow(const Object& target) {
    constexpr float meleeRange = 3;
    GoAfter(target.Position());
    if (glm::distance(target.Position(), Position()) < meleeRange) Watch(target, 10);
}

/// The place farthest from the target, of some by chance.
static glm::vec3 OpenPlace(glm::vec3 from, glm::vec3 target) {
    glm::vec3 best = from;
    for (int i = 0; i < 16; ++i) {
        auto hit = Engine::Physics().Ray(from + glm::vec3(0, 0.5f, 0), AITools::GetRandomDirection(),
                                         Physics::unlimited, Layers::Mask({"Wall"}));
        if (hit && glm::distance(target, hit->point) > glm::distance(target, best)) best = hit->point;
    }
    return best;
}

/// It first gets where it wanted to, so that it doesn't tremble between two ways.
void PursuitTask::Flee(const Object& target) {
    if (!AITools::IsAgentOnDestination(Agent())) return;
    glm::vec3 from = Position(), away = from - target.Position();
    auto edge = Engine::Navigation().ClosestEdge(from);
    bool isCornered = edge && (glm::distance(*edge, from) < 3.5f || glm::length(away) < 2);
    glm::vec3 wanted = isCornered ? OpenPlace(from, target.Position()) : from + away * 2.f;
    glm::vec3 place = Engine::Navigation().NearestPoint(wanted, 7);
    if (!std::isinf(place.x)) Agent().SetDestination(place);
}

TaskStatus BTFollowTargetAction::OnTick() {
    if (*target) {
        Follow(**target);
        bool isNear = glm::distance(Position(), (*target)->Position()) < Agent().stoppingDistance;
        if (!isNear) return DoneWhen(AITools::IsAgentOnDestination(Agent()));
    }
    Stop();
    return TaskStatus::Success;
}

void BTMoonWalkAction::OnCreate() {
    EnemyTask::OnCreate();
    angularSpeed = Agent().angularSpeed;
}

void BTMoonWalkAction::OnStart() {
    Agent().angularSpeed = 0;
    Agent().SetStopped(false);
    startTime = Engine::Time().Game();
    targetPosition = glm::vec3(0);
}

void BTMoonWalkAction::StepBack(float apart) {
    float most = std::max(1.f, *distance - apart);
    targetPosition = AITools::GetReachableRandomDirectionPosition(Agent(), -Owner().Forward(), most / 2, most,
                                                                  Navigation::Area("Walkable"));
    if (targetPosition != glm::vec3(0)) Agent().SetDestination(targetPosition);
}

TaskStatus BTMoonWalkAction::OnTick() {
    glm::vec3 seen = *target ? (*target)->Position() : Position() + Owner().Forward();
    Turn(Owner(), seen - Position(), 10);
    Attack().lookOn = seen;
    bool isDue = (Engine::Time().Frame() + Owner().Id()) % 10 == 0;  // not all enemies in the same frame
    if (isDue || targetPosition == glm::vec3(0)) StepBack(glm::length(Flat(seen - Position())));
    return DoneWhen(Engine::Time().Game() - startTime >= *duration);
}

void BTMoonWalkAction::OnEnd() {
    Agent().angularSpeed = angularSpeed;
    Stop();
}

TaskStatus RunAwayAction::OnTick() {
    if (*target && glm::distance(Position(), (*target)->Position()) < distanceFromRunAway) Flee(**target);
    return TaskStatus::Running;
}

TaskStatus FollowOrAwayAction::OnTick() {
    if (!*target) return TaskStatus::Running;
    float apart = glm::distance(Position(), (*target)->Position());
    if (apart > followDistance) {
        Follow(**target);
    } else if (apart < awayDistance) {
        Flee(**target);
    } else {
        Stop();
        Watch(**target, 20);
    }
    return TaskStatus::Running;
}
