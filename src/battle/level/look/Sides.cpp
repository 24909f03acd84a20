/*
 * Builds the scenery around a map as eight meshes, all computed from the four corners of its
 * ground. A table describes each piece by functions for its vertices, texture coordinates and
 * triangles, and by the picture it uses. Build() works out the corners from the first and last
 * section, and GenerateSides() then makes a child object for each entry of the table. UpdateSide()
 * runs an entry's functions for given corners, so it serves new and existing pieces alike.
 */
#include "battle/level/look/Sides.h"

#include "engine/base/Number.h"
#include "engine/physics/Collider.h"

namespace {

using Vertices = SideRectConfig::Vertices;

constexpr float yMulti = 1.41f, sideWidth = 7;
// Lengths along z: 19.74 before the field, 22.56 after it, and 31.02 for one picture of a side
// strip.
constexpr float startLength = yMulti * 14, endLength = yMulti * 16, middleLoopLength = yMulti * 22;

// Texture coordinates of the pieces. The pictures are mirrored, so the left coordinate is the higher one.
constexpr float leftPadding = 997 / 1024.f, leftFieldBorder = 1587 / 2048.f;
constexpr float rightFieldBorder = 385 / 1024.f, rightPadding = 363 / 2048.f;
constexpr float bottomPadding = 1012 / 1024.f, bottomFieldBorder = 0.39385155f;
constexpr float topFieldBorder = 652 / 1024.f, topPadding = 12 / 1024.f;

constexpr glm::vec3 sideways{sideWidth, 0, 0};

// In the order of the vertices in StartPiece() and EndPiece(): near left, far left, far right,
// near right. The near edge gets the bottom of the picture.
std::vector<glm::vec2> GetTerminalUVs(float left, float top, float right, float bottom) {
    return {{left, bottom}, {left, top}, {right, top}, {right, bottom}};
}

/// Divides the strip at one side into quads, each about as long as the picture. Its ends overlap
/// the neighbour pieces a little.
Vertices GetSideVerts(const FieldCorners& bounds, glm::vec3 startLeftPoint, glm::vec3 endLeftPoint) {
    constexpr glm::vec3 overlap{0, 0, 0.08f};
    float length = glm::distance(bounds[0], bounds[1]);
    // For a length of 80, 80 / 31.02 is 2.58, so there are three quads of about 26.67 each, and
    // the picture is squeezed a little. A short field still gets one quad.
    int tiles = std::max(1, RoundToInt(length / middleLoopLength));
    Vertices vertices;
    glm::vec3 near = startLeftPoint - overlap;
    for (int i = 1; i <= tiles; ++i) {
        // The last quad ends at the given end point instead of a sum of lengths, so rounding
        // errors leave no gap. It also makes up for the overlap at both ends.
        glm::vec3 far = i == tiles ? endLeftPoint + overlap : near + glm::vec3(0, 0, length / float(tiles));
        // GetSideUVs() and GetSideTris() rely on this order and on four vertices per quad.
        // Neighbouring quads can't share vertices, because a joint is the top of one picture and
        // the bottom of the next.
        vertices.insert(vertices.end(), {near, near + sideways, far, far + sideways});
        near = far;
    }
    return vertices;
}

std::vector<glm::vec2> GetSideUVs(const Vertices& verts, float left, float top, float right, float bottom) {
    std::vector<glm::vec2> uv;
    while (uv.size() < verts.size()) uv.insert(uv.end(), {{left, bottom}, {right, bottom}, {left, top}, {right, top}});
    return uv;
}

std::vector<int> GetSideTris(const Vertices& verts) {
    std::vector<int> triangles;
    // The first quad gives 0, 2, 3 and 0, 3, 1. Both run round in the same direction as the
    // triangles of the single quads in UpdateSide().
    for (int k = 0; k < int(verts.size()); k += 4)
        triangles.insert(triangles.end(), {k, k + 2, k + 3, k, k + 3, k + 1});
    return triangles;
}

/// A point whose distance from a corner of the field is `widths` times the width of a side strip.
struct Beside {
    std::size_t corner;
    // Negative to the left: {0, -1} lies 7 units left of the start left corner, and {3, 1} lies 7
    // units right of the start right one.
    float widths;
    glm::vec3 In(const FieldCorners& bounds) const { return bounds[corner] + sideways * widths; }
};

SideRectConfig StartPiece(const char* name, Beside left, Beside right, float uLeft, float uRight) {
    // The functions outlive this call, so they capture the corners and coordinates by value.
    auto vertices = [=](auto& bounds) {
        glm::vec3 out{0, 0, -startLength};
        return Vertices{left.In(bounds) + out, left.In(bounds), right.In(bounds), right.In(bounds) + out};
    };
    auto uv = [=](auto&) { return GetTerminalUVs(uLeft, bottomFieldBorder, uRight, bottomPadding); };
    // Without a function for triangles, UpdateSide() treats the piece as a single quad.
    return {vertices, uv, {}, &SideGeneratorContext::SideStartMaterial, name};
}

SideRectConfig EndPiece(const char* name, Beside left, Beside right, float uLeft, float uRight) {
    auto vertices = [=](auto& bounds) {
        glm::vec3 out{0, 0, endLength};
        // Here the near edge lies on the field's corners and the far edge is moved out, which
        // keeps the vertex order of StartPiece().
        return Vertices{left.In(bounds), left.In(bounds) + out, right.In(bounds) + out, right.In(bounds)};
    };
    auto uv = [=](auto&) { return GetTerminalUVs(uLeft, topPadding, uRight, topFieldBorder); };
    return {vertices, uv, {}, &SideGeneratorContext::SideEndMaterial, name};
}

// `from` and `to` are the two ends of the strip's left edge; its width is fixed. So the left strip
// starts one width outside the field, and the right one directly at its border.
SideRectConfig Strip(const char* name, Beside from, Beside to, float uLeft, float uRight) {
    auto vertices = [=](auto& bounds) { return GetSideVerts(bounds, from.In(bounds), to.In(bounds)); };
    auto uv = [=](auto& verts) { return GetSideUVs(verts, uLeft, topPadding, uRight, bottomPadding); };
    return {vertices, uv, GetSideTris, &SideGeneratorContext::SideMiddleMaterial, name};
}

}  // namespace

std::span<const SideRectConfig> MapGenerationUtils::sideConfigs() {
    // Built at the first call and kept, so the returned span stays valid. Adjoining pieces in a
    // band use the same corner and the same texture border, so that the picture continues across
    // them.
    static const SideRectConfig all[]{
        StartPiece("[Side start left]", {0, -1}, {0, 0}, leftPadding, leftFieldBorder),
        StartPiece("[Side start middle]", {0, 0}, {3, 0}, leftFieldBorder, rightFieldBorder),
        StartPiece("[Side start right]", {3, 0}, {3, 1}, rightFieldBorder, rightPadding),
        Strip("[Side left]", {0, -1}, {1, -1}, leftPadding, leftFieldBorder),
        Strip("[Side right]", {3, 0}, {2, 0}, rightFieldBorder, rightPadding),
        EndPiece("[Side end left]", {1, -1}, {1, 0}, leftPadding, leftFieldBorder),
        EndPiece("[Side end middle]", {1, 0}, {2, 0}, leftFieldBorder, rightFieldBorder),
        EndPiece("[Side end right]", {2, 0}, {2, 1}, rightFieldBorder, rightPadding)};
    return all;
}

void MapGenerationUtils::UpdateSide(MeshView& side, const SideRectConfig& config, const FieldCorners& bounds) {
    static const std::vector defaultTris{0, 1, 2, 0, 2, 3};
    auto vertices = config.GetVertices(bounds);
    side.SetMesh({vertices, config.GetUV(vertices), config.GetTris ? config.GetTris(vertices) : defaultTris});
}

void MapGenerationUtils::GenerateTerminal(const SideGeneratorContext& context, const FieldCorners& bounds,
                                          const SideRectConfig& config) {
    auto& piece = Object::Make(config.name, context.Root.Get());
    piece.SetPosition({0, 0, 0});
    auto& view = piece.Add<MeshView>();
    // The entry only says which member of the context to read, so one table serves the pictures of
    // every world.
    view.material = context.*config.GetMaterial;
    UpdateSide(view, config, bounds);
}

void MapGenerationUtils::GenerateSides(const SideGeneratorContext& context, const FieldCorners& bounds) {
    for (auto& config : sideConfigs()) GenerateTerminal(context, bounds, config);
}

FieldCorners MapGenerationUtils::GetSectionBounds(const BoxCollider& floor) {
    // Both ends move 0.25 towards the start: a floor from z 0 to 10 gives corners at -0.25 and
    // 9.75. Build() applies the same shift.
    glm::vec3 back{0, 0, 0.25f}, low = floor.Bounds().Min() - back, high = floor.Bounds().Max() - back;
    return {{{low.x, 0, low.z}, {low.x, 0, high.z}, {high.x, 0, high.z}, {high.x, 0, low.z}}};
}

/// The size of the field is rounded down to whole cells.
void WorldStyleGlobalSideBuilder::Build(Object& root, glm::vec3 firstSectionPosition, const Bounds& firstSectionBounds,
                                        glm::vec3 lastSectionPosition, const Bounds& lastSectionBounds) const {
    auto whole = [](const Bounds& of) {
        // A section 12.7 wide and 30 deep becomes 12 wide and 21 * 1.41 = 29.61 deep.
        return glm::vec2(std::floor(of.Size().x), std::floor(of.Size().z / yMulti) * yMulti);
    };
    glm::vec2 first = whole(firstSectionBounds), last = whole(lastSectionBounds);
    // The position counts as the middle of the section. With the size above, this corner lies 6 to
    // the left of it and 14.805 + 0.25 = 15.055 before it.
    glm::vec3 startLeft = firstSectionPosition + glm::vec3(-first.x / 2, 0.25f, -first.y / 2 - 0.25f);
    glm::vec3 endLeft = lastSectionPosition + glm::vec3(-last.x / 2, 0.25f, last.y / 2 - 0.25f);
    MapGenerationUtils::GenerateSides(
        {.Root = &root, .SideEndMaterial = finish, .SideMiddleMaterial = middle, .SideStartMaterial = start},
        {startLeft, endLeft, endLeft + glm::vec3(last.x, 0, 0), startLeft + glm::vec3(first.x, 0, 0)});
}
