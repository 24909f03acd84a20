#pragma once

#include <functional>
#include <optional>

#include "engine/navigation/Navigation.h"
#include "engine/world/Object.h"

struct Hit;

struct NavMeshExt {
    /// Returns the index of a type of agent. "Fighter" is the only type; any other name throws.
    static int GetAgentByName(const std::string& name);
};

/// Functions for fighters that find their own way on the navigation mesh.
struct AITools {
    /// Whether the agent has arrived. Also true if it isn't on the navigation mesh, since it can't walk any further.
    static bool IsAgentOnDestination(const NavAgent&, bool ignoreRemainDistance = false);
    /// Whether the target is at most `povAngle` degrees away from the direction in which the object looks. Ignores
    /// height.
    static bool IsSeeTarget(const Object&, const Object* target, float povAngle);
    /// Finds the first collider in `layers` between two positions, at the height at which shots fly.
    static std::optional<Hit> FindBetween(glm::vec3 from, glm::vec3 to, unsigned layers);
    static constexpr float shotRadius = 0.2f;

    /// Returns the nearest ground without obstacles and hazards, for things that the hero is to pick up. Returns
    /// `place` if there is none.
    static glm::vec3 WithinReach(glm::vec3 place);
    /// Returns the walkable position nearest to a random point in the sphere.
    static glm::vec3 RandomNavSphere(glm::vec3 origin, float radius, unsigned areas = Navigation::allAreas);

    using Check = std::function<bool(glm::vec3 candidate)>;
    /// Tries ten random positions, and returns the first that the agent can reach, or else (0, 0, 0).
    static glm::vec3 GetReachableRandomPosition(const NavAgent&, float minDistance, float maxDistance, int area,
                                                const Check& checks = {});
    static glm::vec3 GetReachableRandomDirectionPosition(const NavAgent&, glm::vec3 direction, float minDistance,
                                                         float maxDistance, int area, const Check& checks = {});
    static glm::vec3 GetReachablePosition(const NavAgent&, const std::function<glm::vec3()>& position, int area,
                                          const Check& checks, int attempts);

    /// Removes the agent's destination. Unlike after SetStopped(true), it walks again as soon as it gets a new one.
    static void SilentStopAgent(NavAgent&);
    /// Returns a horizontal vector whose x and z are random between -1 and 1. It isn't normalised.
    static glm::vec3 GetRandomDirection();
};
