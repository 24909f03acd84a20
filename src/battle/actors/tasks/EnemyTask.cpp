#include "battle/actors/tasks/EnemyTask.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"

void EnemyTask::OnCreate() {
    enemy = Owner().Find<Enemy>();
    agent = Owner().Find<NavAgent>();
    attack = Owner().Find<EnemyAttack>();
}

void EnemyTask::GoAfter(glm::vec3 point) const {
    bool walks = agent->HasPath() || agent->IsPathPending();
    if (!walks || glm::distance(agent->Destination(), point) > 0.3f) agent->SetDestination(point);
}

std::optional<Hit> EnemyTask::GoToWall(glm::vec3 direction, unsigned layers) const {
    glm::vec3 from = Flat(Position()) + glm::vec3(0, 0.5f, 0);
    auto hit = Engine::Physics().Ray(from, Flat(direction), Physics::unlimited, layers);
    if (!hit) return {};
    glm::vec3 ground = Engine::Navigation().NearestPoint(hit->point, 2);
    if (!std::isinf(ground.x)) agent->SetDestination(Flat(ground));
    return hit;
}

void EnemyTask::Stop() const {
    AITools::SilentStopAgent(*agent);
}

void EnemyTask::Turn(Object& object, glm::vec3 towards, float speed) {
    if (Flat(towards) == glm::vec3(0)) return;
    float part = std::min(Engine::Time().Delta() * speed, 1.f);
    object.SetRotation(glm::slerp(object.Rotation(), LookAlong(Flat(towards)), part));
}

void EnemyTask::StartTimer(float seconds) {
    durationComplete = false;
    Run(Complete(seconds));
}

Routine EnemyTask::Complete(float seconds) {
    co_await Seconds(seconds);
    durationComplete = true;
}
