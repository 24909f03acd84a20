#pragma once

#include <functional>
#include <optional>

#include "engine/navigation/Navigation.h"
#include "engine/world/Object.h"

struct Hit;

struct NavMeshExt {
    /// The index of a type of agent. There is only "Fighter"; any other name throws.
    static int GetAgentByName(const std::string& name);
};

/// Questions about the walkable ground, for fighters that find their own way.
struct AITools {
    /// Also true for an agent off the ground, since it can't walk any further.
    static bool IsAgentOnDestination(const NavAgent&, bool ignoreRemainDistance = false);
    /// Whether the target is within so many degrees of where the object looks; height is ignored.
    static bool IsSeeTarget(const Object&, const Object* target, float povAngle);
    /// The first thing in `layers` between two places, at the height of shots.
    static std::optional<Hit> FindBetween(glm::vec3 from, glm::vec3 to, unsigned layers);

    /// The walkable ground nearest to a random place in the sphere.
    static glm::vec3 RandomNavSphere(glm::vec3 origin, float radius, unsigned areas = Navigation::allAreas);

    using Check = std::function<bool(glm::vec3 candidate)>;
    /// Zero when ten attempts found no place that the agent can reach.
    static glm::vec3 GetReachableRandomPosition(const NavAgent&, float minDistance, float maxDistance, int area,
                                                const Check& checks = {});
    static glm::vec3 GetReachableRandomDirectionPosition(const NavAgent&, glm::vec3 direction, float minDistance,
                                                         float maxDistance, int area, const Check& checks = {});
    static glm::vec3 GetReachablePosition(const NavAgent&, const std::function<glm::vec3()>& position, int area,
                                          const Check& checks, int attempts);

    /// Stops the agent where it is; it can go on later.
    static void SilentStopAgent(NavAgent&);
    /// A horizontal vector, x and z each between -1 and 1; not of length 1.
    static glm::vec3 GetRandomDirection();
};
