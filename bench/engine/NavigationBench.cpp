/*
 * Compares the engine's navigation agents with the same crowd built directly on Detour, and times
 * the baking of a mesh. Both crowds take their start positions and then their destinations from a
 * random generator with the same seed, so they get the same tasks in the same order. Each also
 * reports the mean speed of agent 0, which shows whether the two crowds move alike.
 */
#include <DetourCrowd.h>
#include <DetourNavMeshBuilder.h>
#include <benchmark/benchmark.h>

#include <array>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"
#include "engine/physics/Collider.h"

namespace {

constexpr int agentCount = 200;
constexpr float half = 20;  // half the side of the open square that the agents cross

/// The agents' destinations: each agent gets a new one every second, in turn.
struct Destinations {
    // The fixed seed makes runs repeatable. Starts and destinations share this one sequence, so
    // both benchmarks must place all agents before the first call of Next.
    Random random;
    int frame = 0;
    Destinations() { random.Seed(1); }
    // Stays within 18 units of the centre on each axis, which is inside the walkable area that
    // ends at 19.5.
    glm::vec3 Somewhere() { return {random.Range(-half, half) * 0.9f, 0, random.Range(-half, half) * 0.9f}; }
    template <class Send>
    void Next(Send send) {
        ++frame;
        // Spreads the requests over 60 frames: remainders 0 to 19 serve four agents, the others
        // three. Frame 1 serves agents 1, 61, 121 and 181, while agent 0 has to wait for frame 60.
        for (int i = frame % 60; i < agentCount; i += 60) send(i, Somewhere());
    }
};

BoxCollider& MakeBox(Object& parent, glm::vec3 position, glm::vec3 size) {
    auto& object = Object::Make("box", &parent);
    object.SetLocalPosition(position);
    auto& box = object.Add<BoxCollider>();
    box.SetSize(size);
    return box;
}

/// The square and agents of TwoHundredAgents, but with direct calls of the Detour library.
struct BareCrowd {
    // The crowd keeps a pointer to the mesh, so the mesh is declared first and destroyed last.
    dtNavMesh mesh;
    dtCrowd crowd;

    BareCrowd() {
        // The walkable area ends one agent radius, 0.5, before the border. Corners are counted in
        // cells of 0.1 from bmin: 19.5 * 20 = 390 cells, or 39 units, from -19.5 to 19.5.
        float edge = half - 0.5f;
        auto size = std::uint16_t(edge * 20);
        std::uint16_t corners[] = {0, 0, 0, 0, 0, size, size, 0, size, size, 0, 0}, flags = 1;
        // With nvp = 6 a polygon takes twelve entries: six for corners, then six for neighbours.
        // The fill therefore also marks the two corner entries that a square leaves empty.
        std::array<std::uint16_t, 12> polygon{0, 1, 2, 3};
        std::fill(polygon.begin() + 4, polygon.end(), 0xffff);  // the polygon has no neighbours
        std::uint8_t area = 0;
        dtNavMeshCreateParams with{};
        with.verts = corners;
        with.vertCount = 4;
        with.polys = polygon.data();
        with.polyFlags = &flags;
        with.polyAreas = &area;
        with.polyCount = 1;
        with.nvp = 6;
        with.bmin[0] = with.bmin[2] = -edge;
        with.bmax[0] = with.bmax[2] = edge;
        with.bmax[1] = 2;
        with.cs = with.ch = 0.1f;
        with.buildBvTree = true;
        unsigned char* data = nullptr;
        int bytes = 0;
        dtCreateNavMeshData(&with, &data, &bytes);
        // The flag hands the data over to the mesh, which frees it.
        mesh.init(data, bytes, DT_TILE_FREE_DATA);
        crowd.init(256, 1, &mesh);
        // The getter returns a read-only pointer, so the settings are copied, changed and put
        // back. Slot 0 is the one that the agents choose in Add.
        auto quick = *crowd.getObstacleAvoidanceParams(0);
        quick.adaptiveDivs = 5;
        quick.adaptiveRings = 2;
        quick.adaptiveDepth = 1;
        crowd.setObstacleAvoidanceParams(0, &quick);
    }
    // Detour gives out free slots from 0 upwards, so the agent added as number i is also addressed
    // as i in Send.
    void Add(glm::vec3 at) {
        dtCrowdAgentParams params{0.5f, 2, 20, 3.5f, 4, 15, 2, 15 & ~DT_CROWD_OPTIMIZE_TOPO, 0, 0, nullptr};
        crowd.addAgent(&at.x, &params);
    }
    void Send(int agent, glm::vec3 to) {
        // Detour wants a target as a polygon and a point on it, so the nearest one is looked up
        // first, at most 2 units away sideways and 3 in height.
        dtPolyRef polygon = 0;
        glm::vec3 reach(2, 3, 2), found;
        crowd.getNavMeshQuery()->findNearestPoly(&to.x, &reach.x, crowd.getFilter(0), &polygon, &found.x);
        crowd.requestMoveTarget(agent, polygon, &found.x);
    }
};

}  // namespace

/// Goal: a frame takes at most 1.2 times as long as TwoHundredAgentsInDetourAlone.
static void TwoHundredAgents(benchmark::State& state) {
    Engine engine({});
    Destinations destinations;
    auto& square = Object::Make("square");
    MakeBox(square, {0, -0.5, 0}, {half * 2, 1, half * 2});
    square.Add<NavSurface>().Bake();
    std::vector<NavAgent*> agents;
    for (int i = 0; i < agentCount; ++i) {
        auto& object = Object::Make("agent");
        object.SetPosition(destinations.Somewhere());
        agents.push_back(&object.Add<NavAgent>());
    }
    double speed = 0;
    for (auto _ : state) {
        destinations.Next([&](int i, glm::vec3 to) { agents[std::size_t(i)]->SetDestination(to); });
        // Runs only the navigation instead of a whole engine frame, to be comparable with
        // crowd.update.
        Engine::Navigation().RunFrame(1 / 60.f);
        speed += glm::length(agents[0]->Velocity());
    }
    state.counters["speed"] = speed / destinations.frame;
}
static void TwoHundredAgentsInDetourAlone(benchmark::State& state) {
    BareCrowd bare;
    Destinations destinations;
    for (int i = 0; i < agentCount; ++i) bare.Add(destinations.Somewhere());
    double speed = 0;
    for (auto _ : state) {
        destinations.Next([&](int i, glm::vec3 to) { bare.Send(i, to); });
        bare.crowd.update(1 / 60.f, nullptr);
        auto* velocity = bare.crowd.getAgent(0)->vel;
        speed += glm::length(glm::vec3(velocity[0], velocity[1], velocity[2]));
    }
    state.counters["speed"] = speed / destinations.frame;
}
BENCHMARK(TwoHundredAgents)->Unit(benchmark::kMicrosecond);
BENCHMARK(TwoHundredAgentsInDetourAlone)->Unit(benchmark::kMicrosecond);

/// Bakes the navigation mesh of a section of 11 × 20 units with a dozen stones. Goal: well under 20 ms.
static void BakeASection(benchmark::State& state) {
    Engine engine({});
    Random random;
    random.Seed(1);
    auto& section = Object::Make("section");
    MakeBox(section, {0, -0.5, 0}, {11, 1, 20});
    // Stones reach at most 5.5 and 9.5 units from the centre, so none sticks out over the floor's
    // edges at 5.5 and 10.
    for (int i = 0; i < 12; ++i) MakeBox(section, {random.Range(-5.f, 5.f), 0.5, random.Range(-9.f, 9.f)}, {1, 1, 1});
    auto& surface = section.Add<NavSurface>();
    for (auto _ : state) surface.Bake();
}
BENCHMARK(BakeASection)->Unit(benchmark::kMillisecond);
