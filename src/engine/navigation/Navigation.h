#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class NavAgent;
class Types;
struct dtCrowdAgent;

/// A path on the navigation mesh. If it is `Partial`, the goal can't be reached, and the path ends at the nearest point
/// to it.
struct NavPath {
    enum class Status { Complete, Partial, Invalid };
    Status status = Status::Invalid;
    std::vector<glm::vec3> corners;
};

/// Finds paths on the meshes of all enabled NavSurfaces, and moves all NavAgents.
class Navigation {
public:
    static constexpr unsigned allAreas = ~0u;
    static constexpr float stepHeight = 0.2f;  ///< anything higher is an obstacle

    Navigation();
    ~Navigation();

    /// Returns the number of an area; its bit in a mask is 1 << number. The areas are "Walkable", "Not Walkable" and
    /// "Risky", which agents cross like "Walkable". Throws for any other name.
    static int Area(std::string_view name);

    /// Returns the nearest point on the mesh, or an infinite vector if there is none within the radius.
    glm::vec3 NearestPoint(glm::vec3 from, float radius, unsigned areas = allAreas) const;
    /// Returns the nearest point on the edge of the mesh. `from` must be on the mesh or near it.
    std::optional<glm::vec3> ClosestEdge(glm::vec3 from) const;
    NavPath FindPath(glm::vec3 from, glm::vec3 to, unsigned areas = allAreas) const;

    void RunFrame(float seconds);

private:
    friend class NavMeshData;
    friend class NavAgent;
    struct Ground;

    /// Adds the baked mesh of a surface. Returns its number, which Remove() takes.
    unsigned Add(unsigned char* data, int size);
    void Remove(unsigned tile);

    void Join(NavAgent&);
    void Leave(NavAgent&);
    /// Puts an agent on the mesh at the position of its object, if there is a mesh.
    void AddToCrowd(NavAgent&);
    /// Returns Detour's data of an agent; nullptr if the agent isn't on the mesh.
    dtCrowdAgent* CrowdAgentOf(const NavAgent&) const;
    void Shift(dtCrowdAgent&, glm::vec3 to);
    void Forget(const NavAgent&);
    void RequestPaths();
    bool RequestPath(NavAgent&);

    std::unique_ptr<Ground> ground;  // created with the first surface, as Detour's mesh needs much memory
    std::vector<NavAgent*> agents;
    std::size_t lastAsked = 0;
    bool changed = false;
};

void RegisterNavigation(Types&);
