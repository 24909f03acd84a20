#include "core/tools/AITools.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Physics.h"

static glm::vec3 InsideUnitSphere() {
    auto& random = Engine::Random();
    while (true) {
        glm::vec3 point{random.Range(-1.f, 1.f), random.Range(-1.f, 1.f), random.Range(-1.f, 1.f)};
        if (glm::dot(point, point) <= 1) return point;
    }
}

bool AITools::IsAgentOnDestination(const NavAgent& agent, bool ignoreRemainDistance) {
    if (!agent.IsOnMesh()) return true;
    if (agent.IsPathPending()) return false;
    if (!ignoreRemainDistance && agent.RemainingDistance() > agent.stoppingDistance) return false;
    return !agent.HasPath() || glm::length(agent.Velocity()) < 0.01f;
}

bool AITools::IsSeeTarget(const Object& object, const Object* target, float povAngle) {
    if (!target) return false;
    auto way = Normalized(Flat(target->Position() - object.Position()));
    float angle = glm::degrees(std::acos(glm::clamp(glm::dot(way, object.Forward()), -1.f, 1.f)));
    return angle <= povAngle;
}

std::optional<Hit> AITools::FindBetween(glm::vec3 from, glm::vec3 to, unsigned layers) {
    glm::vec3 way = Flat(to - from);
    return Engine::Physics().Ray(Flat(from) + glm::vec3(0, 0.5f, 0), way, glm::length(way), layers);
}

glm::vec3 AITools::WithinReach(glm::vec3 place) {
    constexpr float search = 6;
    glm::vec3 ground = Engine::Navigation().NearestPoint(Flat(place), search, 1u << Navigation::Area("Walkable"));
    return std::isfinite(ground.x) ? ground : place;
}

glm::vec3 AITools::RandomNavSphere(glm::vec3 origin, float radius, unsigned areas) {
    return Engine::Navigation().NearestPoint(origin + InsideUnitSphere() * radius, radius, areas);
}

glm::vec3 AITools::GetReachableRandomPosition(const NavAgent& agent, float minDistance, float maxDistance, int area,
                                              const Check& checks) {
    auto somewhere = [&] {
        return agent.Owner().Position() +
               Normalized(InsideUnitSphere()) * Engine::Random().Range(minDistance, maxDistance);
    };
    return GetReachablePosition(agent, somewhere, area, checks, 10);
}

glm::vec3 AITools::GetReachableRandomDirectionPosition(const NavAgent& agent, glm::vec3 direction, float minDistance,
                                                       float maxDistance, int area, const Check& checks) {
    auto ahead = [&] {
        return agent.Owner().Position() + Normalized(direction) * Engine::Random().Range(minDistance, maxDistance);
    };
    return GetReachablePosition(agent, ahead, area, checks, 10);
}

glm::vec3 AITools::GetReachablePosition(const NavAgent& agent, const std::function<glm::vec3()>& position, int area,
                                        const Check& checks, int attempts) {
    while (attempts-- > 0) {
        auto candidate = position();
        auto onGround = Engine::Navigation().NearestPoint(candidate, 4, 1u << area);
        if (std::isinf(onGround.x) || (checks && !checks(candidate))) continue;
        if (agent.PathTo(onGround).status != NavPath::Status::Partial) return onGround;
    }
    Log::Info("Issue with destination");
    return glm::vec3(0);
}

void AITools::SilentStopAgent(NavAgent& agent) {
    if (!agent.IsWorking() || !agent.IsOnMesh()) return;
    agent.SetDestination(agent.Owner().Position());
    agent.SetStopped(false);
}

glm::vec3 AITools::GetRandomDirection() {
    auto& random = Engine::Random();
    return {random.Range(-1.f, 1.f), 0, random.Range(-1.f, 1.f)};
}

int NavMeshExt::GetAgentByName(const std::string& name) {
    if (name != "Fighter") throw Error("there is no kind of agent \"" + name + "\"");
    return 0;
}
