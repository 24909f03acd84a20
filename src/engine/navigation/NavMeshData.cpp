#include "engine/navigation/NavMeshData.h"

#include <DetourAlloc.h>
#include <DetourNavMeshBuilder.h>
#include <Recast.h>

#include <array>
#include <atomic>

#include "engine/Engine.h"
#include "engine/navigation/Navigation.h"
#include "engine/system/Threads.h"

/// Size of the cells of the grid on which the mesh is baked, in units.
static constexpr float cell = 0.1f;
static constexpr float step = Navigation::stepHeight, headroom = 2;

namespace {

template <auto free>
struct FreedBy {
    void operator()(auto* thing) const { free(thing); }
};
template <class T, auto free>
using Owned = std::unique_ptr<T, FreedBy<free>>;

}  // namespace

/// Returns two opposite corners of the area around all floors. If there are no floors, the first corner is greater than
/// the second.
static std::pair<glm::vec3, glm::vec3> AroundFloors(const NavMeshData::Recipe& recipe) {
    glm::vec3 low{1e9f}, high{-1e9f}, anyHeight{0, 1e9f, 0};
    for (auto& source : recipe.sources)
        if (source.kind == NavSource::Kind::Floor) {
            low = glm::min(low, source.shape.Around().Min());
            high = glm::max(high, source.shape.Around().Max());
        }
    return {glm::max(low, recipe.within.Min() - anyHeight), glm::min(high, recipe.within.Max() + anyHeight)};
}

/// Converts an area to Recast's number for it. Recast uses 0 for ground where nobody can walk.
static unsigned char RecastArea(int area) {
    return area == Navigation::Area("Not Walkable") ? RC_NULL_AREA : static_cast<unsigned char>(area + 1);
}

/// Returns the corners of a shape as seen from above, all at the same height.
static std::array<glm::vec3, 4> Footprint(const Shape& shape, float height) {
    glm::vec3 right = shape.axes[0] * (shape.half.x + shape.radius);
    glm::vec3 ahead = shape.axes[2] * (shape.half.z + shape.radius);
    std::array corners{-right - ahead, -right + ahead, right + ahead, right - ahead};
    for (auto& corner : corners) corner = {shape.centre.x + corner.x, height, shape.centre.z + corner.z};
    return corners;
}

static Owned<rcCompactHeightfield, rcFreeCompactHeightfield> Floors(const std::vector<NavSource>& sources,
                                                                    glm::vec3 first, glm::vec3 last) {
    rcContext context(false);
    Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    // Recast rounds heights up to whole cells. The grid is placed so that the highest floor ends just below the top of
    // a cell. Otherwise agents would stand above the floor.
    glm::vec3 low(first.x, last.y - 9.99f * cell, first.z), high = last + headroom;
    glm::ivec3 cells = glm::ceil((last - low) / cell);
    rcCreateHeightfield(&context, *field, cells.x, cells.z, &low.x, &high.x, cell, cell);
    for (auto& [kind, shape, area] : sources) {
        if (kind != NavSource::Kind::Floor) continue;
        auto corners = Footprint(shape, shape.Around().Max().y);
        rcRasterizeTriangle(&context, &corners[0].x, &corners[1].x, &corners[2].x, RecastArea(area), *field);
        rcRasterizeTriangle(&context, &corners[0].x, &corners[2].x, &corners[3].x, RecastArea(area), *field);
    }
    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    rcBuildCompactHeightfield(&context, int(headroom / cell), int(step / cell), *field, *open);
    return open;
}

static void MarkBelow(rcCompactHeightfield& open, const Shape& shape, unsigned char area) {
    rcContext context(false);
    Bounds bounds = shape.Around();
    float low = open.bmin[1], high = open.bmax[1];
    glm::vec3 foot(bounds.centre.x, low, bounds.centre.z);
    if (bounds.Min().y >= high) return;
    if (shape.half.x > 0)
        rcMarkConvexPolyArea(&context, &Footprint(shape, 0)[0].x, 4, low, high, area, open);
    else
        rcMarkCylinderArea(&context, &foot.x, bounds.extents.x, high - low, area, open);
}

static Owned<rcPolyMesh, rcFreePolyMesh> Polygons(rcCompactHeightfield& open) {
    rcContext context(false);
    rcBuildDistanceField(&context, open);
    rcBuildRegions(&context, open, 0, 25, 400);
    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    rcBuildContours(&context, open, 1.3f, 0, *contours);
    Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    rcBuildPolyMesh(&context, *contours, 6, *mesh);
    for (int i = 0; i < mesh->npolys; ++i) mesh->flags[i] = std::uint16_t(1 << (mesh->areas[i] - 1));
    return mesh;
}

/// Converts the mesh to Detour's format. Returns nullptr if it has no polygons.
static std::shared_ptr<unsigned char> Pack(const rcPolyMesh& mesh, float floor, float radius, int& size) {
    static std::atomic<int> layer = 0;  // Detour needs sections as layers of one tile, though they are side by side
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

NavMeshData::Baked NavMeshData::BakeData(const Recipe& recipe) {
    auto [low, high] = AroundFloors(recipe);
    if (low.x >= high.x || low.z >= high.z) return {};
    rcContext context(false);
    auto open = Floors(recipe.sources, low, high);
    for (auto& [kind, shape, area] : recipe.sources)
        if (kind != NavSource::Kind::Floor)
            MarkBelow(*open, shape, kind == NavSource::Kind::Volume ? RecastArea(area) : RC_NULL_AREA);
    rcErodeWalkableArea(&context, int(std::ceil(recipe.agentRadius / cell)), *open);
    Baked result;
    result.bytes = Pack(*Polygons(*open), high.y, recipe.agentRadius, result.size);
    return result;
}

void NavMeshData::Bake(const Recipe& recipe) {
    Replace(BakeData(recipe));
}

Routine NavMeshData::BakeAsync(Recipe recipe) {
    auto self = shared_from_this();
    auto baking = OnThread([recipe] { return BakeData(recipe); });
    auto result = co_await baking;
    self->Replace(std::move(result));
}

void NavMeshData::Replace(Baked next) {
    Leave();
    baked = std::move(next);
    if (!instance.expired()) Join();
}

NavMeshDataInstance NavMeshData::Register() {
    if (auto kept = instance.lock()) return kept;
    NavMeshDataInstance made(this, [self = shared_from_this()](void*) mutable { std::exchange(self, {})->Leave(); });
    instance = made;
    Join();
    return made;
}

void NavMeshData::Join() {
    if (baked.bytes) tile = Engine::Navigation().Add(baked.bytes.get(), baked.size);
}

void NavMeshData::Leave() {
    if (tile) Engine::Navigation().Remove(std::exchange(tile, 0));
}
