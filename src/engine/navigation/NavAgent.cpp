#include "engine/navigation/NavAgent.h"

#include <DetourCrowd.h>
#include <DetourNavMeshQuery.h>

#include "engine/Engine.h"

static constexpr float arrived = 0.05f;

static glm::vec3 Vector(const float* v) {
    return {v[0], v[1], v[2]};
}

void NavAgent::OnEnable() {
    Engine::Navigation().Join(*this);
}
void NavAgent::OnDisable() {
    Engine::Navigation().Leave(*this);
    going = awaitsPath = found = false;
}

bool NavAgent::IsOnMesh() const {
    return Engine::Navigation().CrowdAgentOf(*this);
}

void NavAgent::SetDestination(glm::vec3 point) {
    if (!IsWorking() || (going && point == destination)) return;
    destination = point;
    if (glm::length(Flat(point - Owner().Position())) <= std::max(stoppingDistance, arrived)) return Halt();
    going = awaitsPath = true;
    found = false;
    heldBack = 0;
}

void NavAgent::Halt() {
    going = awaitsPath = found = false;
    Engine::Navigation().Forget(*this);
}

void NavAgent::Warp(glm::vec3 point) {
    Owner().SetPosition(point);
    if (!IsWorking()) return;
    Halt();
    Engine::Navigation().AddToCrowd(*this);
    if (auto* crowdAgent = Engine::Navigation().CrowdAgentOf(*this)) Owner().SetPosition(Vector(crowdAgent->npos));
}

glm::vec3 NavAgent::Velocity() const {
    auto* crowdAgent = Engine::Navigation().CrowdAgentOf(*this);
    return crowdAgent ? Vector(crowdAgent->vel) : glm::vec3(0);
}

NavPath NavAgent::PathTo(glm::vec3 point) const {
    return Engine::Navigation().FindPath(Owner().Position(), point);
}

float NavAgent::RemainingDistance() const {
    if (!going) return 0;
    auto* crowdAgent = Engine::Navigation().CrowdAgentOf(*this);
    if (!crowdAgent || !found) return glm::length(Flat(destination - Owner().Position()));
    float distance = 0;
    glm::vec3 at = Vector(crowdAgent->npos);
    // The crowd only keeps the next few corners of the path. The rest is estimated as a straight line.
    for (int i = 0; i < crowdAgent->ncorners; ++i) {
        glm::vec3 corner = Vector(&crowdAgent->cornerVerts[i * 3]);
        distance += glm::distance(at, corner);
        at = corner;
    }
    bool isEnd = crowdAgent->ncorners == 0 || crowdAgent->cornerFlags[crowdAgent->ncorners - 1] & DT_STRAIGHTPATH_END;
    return isEnd ? distance : distance + glm::distance(at, Vector(crowdAgent->targetPos));
}

/// Tells the crowd what has changed since the last frame: the agent's settings, or the position of its object.
void NavAgent::Prepare() {
    auto* crowdAgent = Engine::Navigation().CrowdAgentOf(*this);
    if (!crowdAgent) return;
    bool walks = going && !stopped;
    auto& params = crowdAgent->params;
    params.radius = radius;
    params.height = 2;
    params.maxSpeed = walks ? speed : 0;
    params.maxAcceleration = 20;
    params.collisionQueryRange = radius * 8;
    params.pathOptimizationRange = radius * 30;
    params.separationWeight = 2;
    params.updateFlags = walks ? DT_CROWD_ANTICIPATE_TURNS | DT_CROWD_OPTIMIZE_VIS | DT_CROWD_SEPARATION : 0;
    // Detour's avoidance also keeps agents away from the edge of the mesh. Near the destination it is off, since the
    // agent might not reach a destination next to a wall.
    if (walks && RemainingDistance() > speed) params.updateFlags |= DT_CROWD_OBSTACLE_AVOIDANCE;
    glm::vec3 place = Owner().Position();
    if (glm::length(Flat(place - Vector(crowdAgent->npos))) > 1e-3f) Engine::Navigation().Shift(*crowdAgent, place);
    lastPosition = Vector(crowdAgent->npos);
}

void NavAgent::Follow(float seconds) {
    auto* crowdAgent = Engine::Navigation().CrowdAgentOf(*this);
    if (!crowdAgent || anchored) return;
    if (glm::vec3 place = Vector(crowdAgent->npos); place != lastPosition) Owner().SetPosition(place);
    if (going && !awaitsPath && crowdAgent->targetState == DT_CROWDAGENT_TARGET_FAILED) Halt();
    if (going && !awaitsPath && crowdAgent->targetState == DT_CROWDAGENT_TARGET_VALID) found = true;
    if (HasPath() && !stopped) Turn(Vector(crowdAgent->vel), seconds);
    if (!HasPath()) return;
    bool stands = glm::distance(Vector(crowdAgent->npos), lastPosition) < 0.15f * seconds;
    heldBack = stands && !stopped ? heldBack + seconds : 0;
    float left = RemainingDistance();
    // If other agents block the way, the agent stops after a second. Near its destination it stops almost at once, but
    // needs some time to get going: at a high frame rate, it hardly moves in its first frame.
    bool givesUp = heldBack > (left < 2 * radius ? 0.016f : 1);
    if (givesUp || left <= std::max(stoppingDistance, arrived)) Halt();
}

void NavAgent::Turn(glm::vec3 heading, float seconds) {
    if (glm::length(Flat(heading)) < 0.1f || angularSpeed <= 0) return;
    glm::vec3 forward = Owner().Forward();
    float now = std::atan2(forward.x, forward.z), wanted = std::atan2(heading.x, heading.z);
    float most = glm::radians(angularSpeed) * seconds, turn = std::remainder(wanted - now, glm::two_pi<float>());
    Owner().SetRotation(glm::angleAxis(now + std::clamp(turn, -most, most), glm::vec3(0, 1, 0)));
}
