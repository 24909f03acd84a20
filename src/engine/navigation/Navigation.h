#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class NavAgent;
class Types;
struct dtCrowdAgent;

/// A path over the ground, from its start to its end. A partial one ends where it comes nearest to its goal.
struct NavPath {
    enum class Status { Complete, Partial, Invalid };
    Status status = Status::Invalid;
    std::vector<glm::vec3> corners;
};

/// The ground that can be walked on right now: that of every enabled NavSurface. Moves all NavAgents.
class Navigation {
public:
    static constexpr unsigned allAreas = ~0u;
    static constexpr float stepHeight = 0.2f;  ///< what is higher stands in the way

    Navigation();
    ~Navigation();

    /// The number of a named area; its bit in a mask is 1 << number. There are "Walkable", "Not Walkable" and "Risky",
    /// which agents cross like any other. Throws for another name.
    static int Area(std::string_view name);

    /// The nearest point of the ground within this radius; an infinite vector when there is none.
    glm::vec3 NearestPoint(glm::vec3 from, float radius, unsigned areas = allAreas) const;
    /// The nearest point on the edge of the ground, as seen by somebody who stands on it.
    std::optional<glm::vec3> ClosestEdge(glm::vec3 from, unsigned areas = allAreas) const;
    NavPath FindPath(glm::vec3 from, glm::vec3 to, unsigned areas = allAreas) const;

    void RunFrame(float seconds);

private:
    friend class NavMeshData;
    friend class NavAgent;
    struct Ground;

    /// Adds the ground that a surface has baked, and returns its number for Remove().
    unsigned Add(unsigned char* data, int size);
    void Remove(unsigned tile);

    void Join(NavAgent&);
    void Leave(NavAgent&);
    /// Puts an agent on the ground where its object stands, if there is any.
    void AddToCrowd(NavAgent&);
    /// The agent in the crowd; nullptr when it's off the ground.
    dtCrowdAgent* CrowdAgentOf(const NavAgent&) const;
    void Shift(dtCrowdAgent&, glm::vec3 to);
    void Forget(const NavAgent&);
    void RequestPaths();
    bool RequestPath(NavAgent&);

    std::unique_ptr<Ground> ground;  // made with the first surface: it's large
    std::vector<NavAgent*> agents;
    std::size_t lastAsked = 0;
    bool changed = false;
};

void RegisterNavigation(Types&);
