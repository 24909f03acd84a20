#pragma once

#include <functional>
#include <optional>

#include "engine/navigation/Navigation.h"
#include "engine/world/Object.h"

struct Hit;

struct NavMeshExt {
    /// The number of a kind of agent. All walk on one ground, so there is one kind, "Fighter". Throws for another name.
    static int GetAgentByName(const std::string& name);
};

/// What fighters who walk by themselves ask the ground.
struct AITools {
    /// Also true for an agent off the ground: nothing more will come of its walk.
    static bool IsAgentOnDestination(const NavAgent&, bool ignoreRemainDistance = false);
    /// Within so many degrees of where the object looks, up and down left aside.
    static bool IsSeeTarget(const Object&, const Object* target, float povAngle);
    /// What stands between two places, at the height of shots.
    static std::optional<Hit> FindBetween(glm::vec3 from, glm::vec3 to, unsigned layers);

    /// The nearest ground to a random place in the ball.
    static glm::vec3 RandomNavSphere(glm::vec3 origin, float radius, unsigned areas = Navigation::allAreas);

    using Check = std::function<bool(glm::vec3 candidate)>;
    /// Zero when ten attempts found no place that the agent can walk to.
    static glm::vec3 GetReachableRandomPosition(const NavAgent&, float minDistance, float maxDistance, int area,
                                                const Check& checks = {});
    static glm::vec3 GetReachableRandomDirectionPosition(const NavAgent&, glm::vec3 direction, float minDistance,
                                                         float maxDistance, int area, const Check& checks = {});
    static glm::vec3 GetReachablePosition(const NavAgent&, const std::function<glm::vec3()>& position, int area,
                                          const Check& checks, int attempts);

    /// It stays where it is, ready to go on.
    static void SilentStopAgent(NavAgent&);
    /// Over the ground; shorter than 1, or up to the corner of a square.
    static glm::vec3 GetRandomDirection();
};
