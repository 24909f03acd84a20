/*
 * Keeps one Detour mesh for all sections, together with the query that searches it and the crowd
 * that walks on it. They are created when the first section is added; until then, path questions
 * find nothing and agents are merely listed. RunFrame() first places agents again if the mesh has
 * changed, then requests paths, and only then lets the crowd take its step between Prepare() and
 * Follow() of the agents. A negative `crowdIndex` marks an agent without a place in the crowd.
 */
#include "engine/navigation/Navigation.h"

#include <DetourCrowd.h>
#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"
#include "engine/world/Types.h"

static constexpr int mostAgents = 256, mostCorners = 64, mostPolygons = 256;
/// How many agents get a new path in each frame. There is a limit because all enemies follow the hero: whenever he
/// moves, many need a new path.
static constexpr int pathRequestsPerFrame = 16;
/// Points up to this far from the mesh, along each axis, are moved to the nearest point on it. For points farther away,
/// no path is found.
static constexpr glm::vec3 nearby{2, 3, 2};

void RegisterNavigation(Types& types) {
    types.Add<NavSurface>();
    types.Add<NavModifierVolume>();
    types.Add<NavAgent>();
}

struct Navigation::Ground {
    Ground() {
        // Detour divides the mesh into tiles, and tiles into layers. Here, one tile covers the whole world, and each
        // section is a layer.
        dtNavMeshParams all{{-5e5f, 0, -5e5f}, 1e6f, 1e6f, 32, 4096};
        // The tile reaches from -500000 to 500000 in x and z. There is room for 32 layers of at
        // most 4096 polygons, so Add() throws at a 33rd section.
        mesh.init(&all);
        query.init(&mesh, 2048);
        crowd.init(mostAgents, 1, &mesh);
        // Detour only hands out a const pointer, so the settings are copied, changed and stored
        // again. Fewer directions and a single round of refinement make avoidance cheaper.
        dtObstacleAvoidanceParams quick = *crowd.getObstacleAvoidanceParams(0);
        quick.adaptiveDivs = 5;
        quick.adaptiveRings = 2;
        quick.adaptiveDepth = 1;
        crowd.setObstacleAvoidanceParams(0, &quick);
    }
    /// Returns the polygon nearest to a point, and moves the point onto it. Returns 0 if there is none within `reach`.
    dtPolyRef Find(glm::vec3& point, glm::vec3 reach, const dtQueryFilter& filter) const {
        dtPolyRef polygon = 0;
        // NearestPoint() returns an infinite vector when it finds nothing. Such a result can be
        // passed on as a start or goal, and ends here.
        if (glm::any(glm::isinf(point)) || glm::any(glm::isnan(point))) return 0;
        glm::vec3 from = point;
        // The status needs no check, because `polygon` stays 0 both on failure and when nothing is
        // in reach.
        query.findNearestPoly(&from.x, &reach.x, &filter, &polygon, &point.x);
        return polygon;
    }

    // The query and the crowd keep pointers to the mesh, so it must be declared first: it is then
    // destroyed last.
    dtNavMesh mesh;
    dtNavMeshQuery query;
    dtCrowd crowd;
};

Navigation::Navigation() = default;
Navigation::~Navigation() = default;

// ---- the mesh

static dtQueryFilter Within(unsigned areas) {
    dtQueryFilter filter;
    // Detour has 16 flags for a polygon, so higher bits of the mask are cut off. A mask of 5 (1 <<
    // 0 | 1 << 2) admits "Walkable" and "Risky".
    filter.setIncludeFlags(std::uint16_t(areas));
    return filter;
}

int Navigation::Area(std::string_view name) {
    static constexpr std::array<std::string_view, 3> areas{"Walkable", "Not Walkable", "Risky"};
    auto found = std::find(areas.begin(), areas.end(), name);
    if (found == areas.end()) throw Error(fmt::format("there is no navigation area \"{}\"", name));
    // The number is the place in the list, so reordering the names would change the meaning of
    // masks and baked areas.
    return int(found - areas.begin());
}

unsigned Navigation::Add(unsigned char* data, int size) {
    if (!ground) ground = std::make_unique<Ground>();
    dtTileRef tile = 0;
    // With flags of 0, Detour uses the bytes in place and doesn't free them. The caller must keep
    // them alive until Remove().
    if (dtStatusFailed(ground->mesh.addTile(data, size, 0, 0, &tile)))
        throw Error("the navigation mesh has no room for another section");
    changed = true;
    return tile;
}

void Navigation::Remove(unsigned tile) {
    ground->mesh.removeTile(tile, nullptr, nullptr);
    changed = true;
}

glm::vec3 Navigation::NearestPoint(glm::vec3 from, float radius, unsigned areas) const {
    glm::vec3 point = from;
    // Find() searches a box, whose corners are farther away than the radius. With a radius of 2, a
    // point 1.9 away in both x and z is found, but its distance of about 2.7 rules it out.
    if (ground && ground->Find(point, glm::vec3(radius), Within(areas)) && glm::distance(from, point) <= radius)
        return point;
    return glm::vec3(std::numeric_limits<float>::infinity());
}

std::optional<glm::vec3> Navigation::ClosestEdge(glm::vec3 from) const {
    auto filter = Within(allAreas);
    dtPolyRef start = ground ? ground->Find(from, nearby, filter) : 0;
    if (!start) return {};
    constexpr float farthest = 100;
    float distance = farthest;
    glm::vec3 point, normal;
    ground->query.findDistanceToWall(start, &from.x, farthest, &filter, &distance, &point.x, &normal.x);
    // If there is no edge within 100, Detour reports the full search radius and `point` isn't set,
    // so it must not be returned.
    if (distance >= farthest) return {};
    return point;
}

NavPath Navigation::FindPath(glm::vec3 from, glm::vec3 to, unsigned areas) const {
    auto filter = Within(areas);
    // Find() also moves `from` and `to` onto the mesh, and the rest of the method works with the
    // moved points.
    dtPolyRef start = ground ? ground->Find(from, nearby, filter) : 0,
              end = start ? ground->Find(to, nearby, filter) : 0;
    if (!end) return {};
    std::array<dtPolyRef, mostPolygons> polygons;
    int count = 0, corners = 0;
    auto result = ground->query.findPath(start, end, &from.x, &to.x, &filter, polygons.data(), &count, mostPolygons);
    if (dtStatusFailed(result) || count == 0) return {};
    // If the goal can't be reached, Detour returns the way to the polygon closest to it. A way of
    // more than 256 polygons is cut off and so counts as partial, too.
    bool partial = polygons[std::size_t(count - 1)] != end;
    glm::vec3 goal = to;
    // The straight path has to end on the last polygon, so `to` is replaced by the point there
    // that is nearest to the goal.
    if (partial) ground->query.closestPointOnPoly(polygons[std::size_t(count - 1)], &goal.x, &to.x, nullptr);
    // Detour writes the corners straight into the vector, so it gets its full size first and is
    // cut to the real count afterwards.
    NavPath path{partial ? NavPath::Status::Partial : NavPath::Status::Complete, std::vector<glm::vec3>(mostCorners)};
    ground->query.findStraightPath(&from.x, &to.x, polygons.data(), count, &path.corners[0].x, nullptr, nullptr,
                                   &corners, mostCorners);
    path.corners.resize(std::size_t(corners));
    return path;
}

// ---- the agents

void Navigation::Join(NavAgent& agent) {
    // The agent is listed even if it gets no place in the crowd, so that RunFrame() can try again
    // after a change of the mesh.
    agents.push_back(&agent);
    AddToCrowd(agent);
}

void Navigation::Leave(NavAgent& agent) {
    std::erase(agents, &agent);
    // The crowd gives a free index to the next agent that is added, so the old one must not be
    // kept.
    if (agent.crowdIndex >= 0) ground->crowd.removeAgent(std::exchange(agent.crowdIndex, -1));
}

void Navigation::AddToCrowd(NavAgent& agent) {
    if (!ground) return;
    // An agent that has lost the mesh still holds its old place. Without this, it would take up
    // two of the 256.
    if (agent.crowdIndex >= 0) ground->crowd.removeAgent(agent.crowdIndex);
    dtCrowdAgentParams params{};
    params.queryFilterType = 0;
    glm::vec3 place = agent.Owner().Position();
    agent.crowdIndex = ground->crowd.addAgent(&place.x, &params);
    if (agent.crowdIndex < 0)
        Log::Warning(agent.Describe() + " can't walk: the crowd has its greatest number of agents");
}

dtCrowdAgent* Navigation::CrowdAgentOf(const NavAgent& agent) const {
    auto* crowdAgent = agent.crowdIndex < 0 ? nullptr : ground->crowd.getEditableAgent(agent.crowdIndex);
    // An agent placed too far from the mesh has an index, but its state is invalid.
    return crowdAgent && crowdAgent->state == DT_CROWDAGENT_STATE_WALKING ? crowdAgent : nullptr;
}

void Navigation::Shift(dtCrowdAgent& crowdAgent, glm::vec3 to) {
    crowdAgent.corridor.movePosition(&to.x, &ground->query, ground->crowd.getFilter(0));
    // The corridor moves along the mesh and stops at its edges, so the position reached can differ
    // from `to`. The crowd keeps its own copy, which has to match.
    std::copy_n(crowdAgent.corridor.getPos(), 3, crowdAgent.npos);
}

void Navigation::Forget(const NavAgent& agent) {
    if (agent.crowdIndex >= 0) ground->crowd.resetMoveTarget(agent.crowdIndex);
}

bool Navigation::RequestPath(NavAgent& agent) {
    auto* crowdAgent = CrowdAgentOf(agent);
    // While Detour still works on an earlier request, the agent is skipped but keeps `awaitsPath`,
    // so its newest destination is requested later.
    if (!agent.awaitsPath || !crowdAgent || crowdAgent->targetState >= DT_CROWDAGENT_TARGET_REQUESTING) return false;
    agent.awaitsPath = false;
    glm::vec3 to = agent.destination;
    if (auto polygon = ground->Find(to, nearby, *ground->crowd.getFilter(0)))
        ground->crowd.requestMoveTarget(agent.crowdIndex, polygon, &to.x);
    else
        agent.Halt();
    // A destination off the mesh also uses up one of the frame's requests, as it has cost a
    // search.
    return true;
}

/// Requests paths for a limited number of agents. They take turns, so that none waits for long.
void Navigation::RequestPaths() {
    int asks = 0;
    // Each agent gets at most one turn in a frame. If 40 agents wait, they are served in three
    // frames: 16, 16 and 8.
    for (std::size_t i = 0; i < agents.size() && asks < pathRequestsPerFrame; ++i) {
        // The remainder also brings the index back into range after agents have left: with 9 and
        // four agents left, the next is 10 % 4 = 2.
        lastAsked = (lastAsked + 1) % agents.size();
        asks += RequestPath(*agents[lastAsked]);
    }
}

void Navigation::RunFrame(float seconds) {
    if (!ground || seconds <= 0) return;
    if (std::exchange(changed, false))
        for (auto* agent : agents)
            if (!CrowdAgentOf(*agent)) AddToCrowd(*agent);
    RequestPaths();
    for (auto* agent : agents) agent->Prepare();
    ground->crowd.update(seconds, nullptr);
    // The size is read again in each round, so the loop stays valid even if the list changes
    // during Follow().
    for (std::size_t i = 0; i < agents.size(); ++i) agents[i]->Follow(seconds);
}
