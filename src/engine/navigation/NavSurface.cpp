#include "engine/navigation/NavSurface.h"

#include <DetourAlloc.h>
#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"

/// The ground is found on a grid of such cells.
static constexpr float cell = 0.1f;
static constexpr float step = 0.2f, headroom = 2;

namespace {

template <auto free>
struct FreedBy {
    void operator()(auto* thing) const { free(thing); }
};
template <class T, auto free>
using Owned = std::unique_ptr<T, FreedBy<free>>;

struct Lay {
    std::vector<Shape> floors, obstacles;
    glm::vec3 low{1e9f}, high{-1e9f};  // around the floors
};

}  // namespace

static Lay LayOf(Object& object) {
    Lay lay;
    for (auto* collider : object.FindAllInChildren<Collider>()) {
        if (!collider->IsWorking() || collider->IsTrigger() || collider->CarriedBy()) continue;
        Shape shape = collider->Shape();
        Bounds bounds = shape.Around();
        if (bounds.Max().y > object.Position().y + step) {
            lay.obstacles.push_back(shape);
            continue;
        }
        lay.floors.push_back(shape);
        lay.low = glm::min(lay.low, bounds.Min());
        lay.high = glm::max(lay.high, bounds.Max());
    }
    return lay;
}

/// The corners of a shape as seen from above, at one height.
static std::array<glm::vec3, 4> Outline(const Shape& shape, float height) {
    glm::vec3 right = shape.axes[0] * (shape.half.x + shape.radius),
              ahead = shape.axes[2] * (shape.half.z + shape.radius);
    std::array corners{-right - ahead, -right + ahead, right + ahead, right - ahead};
    for (auto& corner : corners) corner = {shape.centre.x + corner.x, height, shape.centre.z + corner.z};
    return corners;
}

static Owned<rcCompactHeightfield, rcFreeCompactHeightfield> OpenGround(const Lay& lay, float radius) {
    rcContext context(false);
    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    // Heights are rounded up to the next cell. The highest floor ends just below one, so that feet stand on it.
    glm::vec3 low(lay.low.x, lay.high.y - 9.99f * cell, lay.low.z), high = lay.high + headroom;
    rcCreateHeightfield(&context, *field, int((high.x - headroom - low.x) / cell + 0.999f),
                        int((high.z - headroom - low.z) / cell + 0.999f), &low.x, &high.x, cell, cell);
    for (auto& floor : lay.floors) {
        auto corners = Outline(floor, floor.Around().Max().y);
        for (int i : {1, 2})
            rcRasterizeTriangle(&context, &corners[0].x, &corners[std::size_t(i)].x, &corners[std::size_t(i + 1)].x,
                                RC_WALKABLE_AREA, *field);
    }
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, int(headroom / cell), int(step / cell), *field, *open);
    for (auto& obstacle : lay.obstacles) {
        Bounds bounds = obstacle.Around();
        if (bounds.Min().y > lay.high.y + headroom) continue;
        glm::vec3 foot(bounds.centre.x, low.y, bounds.centre.z);
        if (obstacle.half.x > 0)
            rcMarkConvexPolyArea(&context, &Outline(obstacle, 0)[0].x, 4, low.y, high.y, RC_NULL_AREA, *open);
        else
            rcMarkCylinderArea(&context, &foot.x, bounds.extents.x, high.y - low.y, RC_NULL_AREA, *open);
    }
    rcErodeWalkableArea(&context, int(std::ceil(radius / cell)), *open);
    return open;
}

static Owned<rcPolyMesh, rcFreePolyMesh> Polygons(rcCompactHeightfield& open) {
    rcContext context(false);
    rcBuildDistanceField(&context, open);
    rcBuildRegions(&context, open, 0, 25, 400);
    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    rcBuildContours(&context, open, 1.3f, 0, *contours);
    Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    rcBuildPolyMesh(&context, *contours, 6, *mesh);
    return mesh;
}

void NavSurface::Bake() {
    OnDisable();
    baked = nullptr;
    Lay lay = LayOf(Owner());
    if (lay.floors.empty()) return Log::Warning(Describe() + " finds no floor to walk on");
    auto mesh = Polygons(*OpenGround(lay, agentRadius));
    std::fill_n(mesh->flags, mesh->npolys, std::uint16_t(1 << Navigation::Area("Walkable")));

    static int layer = 0;  // sections lie beside each other, but for Detour all are layers of one place
    dtNavMeshCreateParams with{};
    with.verts = mesh->verts;
    with.vertCount = mesh->nverts;
    with.polys = mesh->polys;
    with.polyAreas = mesh->areas;
    with.polyFlags = mesh->flags;
    with.polyCount = mesh->npolys;
    with.nvp = mesh->nvp;
    with.tileLayer = ++layer;
    with.walkableHeight = headroom;
    with.walkableRadius = agentRadius;
    with.walkableClimb = step;
    std::copy_n(mesh->bmin, 3, with.bmin);
    std::copy_n(mesh->bmax, 3, with.bmax);
    with.bmin[1] = lay.high.y - 10 * cell;
    with.cs = with.ch = cell;
    with.buildBvTree = true;
    unsigned char* data = nullptr;
    if (!dtCreateNavMeshData(&with, &data, &size)) return Log::Warning(Describe() + " has no room to walk");
    baked = {data, dtFree};
    if (IsWorking()) OnEnable();
}

void NavSurface::OnEnable() {
    if (baked) tile = Engine::Navigation().Add(baked.get(), size);
}
void NavSurface::OnDisable() {
    if (tile) Engine::Navigation().Remove(std::exchange(tile, 0));
}
