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

struct Layout {
    std::vector<Shape> floors, obstacles;
    glm::vec3 low{1e9f}, high{-1e9f};  // around the floors
};

}  // namespace

static Layout LayoutOf(Object& object) {
    Layout layout;
    for (auto* collider : object.FindAllInChildren<Collider>()) {
        if (!collider->IsWorking() || collider->IsTrigger() || collider->CarriedBy()) continue;
        Shape shape = collider->Shape();
        Bounds bounds = shape.Around();
        if (bounds.Max().y > object.Position().y + step) {
            layout.obstacles.push_back(shape);
            continue;
        }
        layout.floors.push_back(shape);
        layout.low = glm::min(layout.low, bounds.Min());
        layout.high = glm::max(layout.high, bounds.Max());
    }
    return layout;
}

/// The corners of a shape as seen from above, at one height.
static std::array<glm::vec3, 4> Outline(const Shape& shape, float height) {
    glm::vec3 right = shape.axes[0] * (shape.half.x + shape.radius);
    glm::vec3 ahead = shape.axes[2] * (shape.half.z + shape.radius);
    std::array corners{-right - ahead, -right + ahead, right + ahead, right - ahead};
    for (auto& corner : corners) corner = {shape.centre.x + corner.x, height, shape.centre.z + corner.z};
    return corners;
}

static Owned<rcCompactHeightfield, rcFreeCompactHeightfield> Floors(const Layout& layout) {
    rcContext context(false);
    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    // Heights are rounded up to the next cell. The highest floor ends just below one, so that feet stand on it.
    glm::vec3 low(layout.low.x, layout.high.y - 9.99f * cell, layout.low.z), high = layout.high + headroom;
    glm::ivec3 cells = glm::ceil((layout.high - low) / cell);
    rcCreateHeightfield(&context, *field, cells.x, cells.z, &low.x, &high.x, cell, cell);
    for (auto& floor : layout.floors) {
        auto corners = Outline(floor, floor.Around().Max().y);
        rcRasterizeTriangle(&context, &corners[0].x, &corners[1].x, &corners[2].x, RC_WALKABLE_AREA, *field);
        rcRasterizeTriangle(&context, &corners[0].x, &corners[2].x, &corners[3].x, RC_WALKABLE_AREA, *field);
    }
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, int(headroom / cell), int(step / cell), *field, *open);
    return open;
}

static void TakeOut(rcCompactHeightfield& open, const Shape& obstacle) {
    rcContext context(false);
    Bounds bounds = obstacle.Around();
    float low = open.bmin[1], high = open.bmax[1];
    glm::vec3 foot(bounds.centre.x, low, bounds.centre.z);
    if (bounds.Min().y >= high) return;
    if (obstacle.half.x > 0)
        rcMarkConvexPolyArea(&context, &Outline(obstacle, 0)[0].x, 4, low, high, RC_NULL_AREA, open);
    else
        rcMarkCylinderArea(&context, &foot.x, bounds.extents.x, high - low, RC_NULL_AREA, open);
}

static Owned<rcPolyMesh, rcFreePolyMesh> Polygons(rcCompactHeightfield& open) {
    rcContext context(false);
    rcBuildDistanceField(&context, open);
    rcBuildRegions(&context, open, 0, 25, 400);
    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    rcBuildContours(&context, open, 1.3f, 0, *contours);
    Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    rcBuildPolyMesh(&context, *contours, 6, *mesh);
    std::fill_n(mesh->flags, mesh->npolys, std::uint16_t(1 << Navigation::Area("Walkable")));
    return mesh;
}

/// In the form in which Detour reads it; nothing when there are no polygons.
static std::shared_ptr<unsigned char> Pack(const rcPolyMesh& mesh, float floor, float radius, int& size) {
    static int layer = 0;  // sections lie beside each other, but for Detour all are layers of one place
    dtNavMeshCreateParams with{};
    with.verts = mesh.verts;
    with.vertCount = mesh.nverts;
    with.polys = mesh.polys;
    with.polyAreas = mesh.areas;
    with.polyFlags = mesh.flags;
    with.polyCount = mesh.npolys;
    with.nvp = mesh.nvp;
    with.tileLayer = ++layer;
    with.walkableHeight = headroom;
    with.walkableRadius = radius;
    with.walkableClimb = step;
    std::copy_n(mesh.bmin, 3, with.bmin);
    std::copy_n(mesh.bmax, 3, with.bmax);
    with.bmin[1] = floor - 10 * cell;
    with.cs = with.ch = cell;
    with.buildBvTree = true;
    unsigned char* data = nullptr;
    dtCreateNavMeshData(&with, &data, &size);
    return {data, dtFree};
}

void NavSurface::Bake() {
    OnDisable();
    baked = nullptr;
    Layout layout = LayoutOf(Owner());
    if (!layout.floors.empty()) {
        rcContext context(false);
        auto open = Floors(layout);
        for (auto& obstacle : layout.obstacles) TakeOut(*open, obstacle);
        rcErodeWalkableArea(&context, int(std::ceil(agentRadius / cell)), *open);
        baked = Pack(*Polygons(*open), layout.high.y, agentRadius, size);
    }
    if (!baked) Log::Warning(Describe() + " finds no floor to walk on");
    if (IsWorking()) OnEnable();
}

void NavSurface::OnEnable() {
    if (baked) tile = Engine::Navigation().Add(baked.get(), size);
}
void NavSurface::OnDisable() {
    if (tile) Engine::Navigation().Remove(std::exchange(tile, 0));
}
