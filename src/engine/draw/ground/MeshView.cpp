#include "engine/draw/ground/MeshView.h"

#include <span>

#include "engine/draw/ArenaView.h"

static glm::vec2 Flattened(glm::vec3 point) {
    return {point.x, -(point.z + point.y) * slant};
}

void MeshView::SetMesh(::Mesh next) {
    mesh = std::move(next);
    ++version;
    glm::vec2 first{1e9f}, last{-1e9f};
    for (auto& vertex : mesh.vertices) {
        first = glm::min(first, Flattened(vertex));
        last = glm::max(last, Flattened(vertex));
    }
    seen = {first, last - first};
}

template <class Points>
static Rect BoxAround(const Points& points) {
    glm::vec2 first{1e9f}, last{-1e9f};
    for (glm::vec2 point : points) first = glm::min(first, point), last = glm::max(last, point);
    return {first, last - first};
}

/// Paints no more of the thicket than the triangle shows within `seen`. `onThicket` are its pixels at the corners.
static void DrawOvergrown(Batch& batch, const Thicket& thicket, float unit, const Rect& seen,
                          const std::vector<glm::vec2>& corners, std::vector<glm::vec2> onThicket) {
    const Rect shown = seen.Common(BoxAround(corners));
    const glm::mat2 sides(corners[1] - corners[0], corners[2] - corners[0]);
    if (shown.IsEmpty() || glm::determinant(sides) == 0) return;
    const auto toThicket = glm::mat2(onThicket[1] - onThicket[0], onThicket[2] - onThicket[0]) * glm::inverse(sides);
    auto under = [&](float x, float y) {
        return onThicket[0] + toThicket * (shown.at + shown.size * glm::vec2(x, y) - corners[0]);
    };
    Rect part = BoxAround(std::array{under(0, 0), under(1, 0), under(0, 1), under(1, 1)});
    part = Rect{glm::floor(part.at), glm::ceil(part.size)}.Grown(1).Common({{0, 0}, thicket.SizeAt(unit)});
    if (part.IsEmpty()) return;
    for (auto& place : onThicket) place = (place - part.at) / part.size;
    batch.Triangles(thicket.Paint(part, unit), corners, onThicket, {0, 1, 2});
}

Sprite MeshView::PaintTile(const Rect& tile, float unit) const {
    auto paint = [&](Batch& batch) {
        for (std::size_t first = 0; first + 3 <= mesh.triangles.size(); first += 3) {
            std::vector<glm::vec2> corners, onThicket;
            for (int corner : std::span(mesh.triangles).subspan(first, 3)) {
                corners.push_back(glm::round(Flattened(mesh.vertices.at(std::size_t(corner))) * unit) - tile.at);
                onThicket.push_back(mesh.uv.at(std::size_t(corner)) * material->SizeAt(unit));
            }
            DrawOvergrown(batch, *material, unit, {{0, 0}, tile.size}, corners, onThicket);
        }
    };
    return {Picture::Collage(tile.size, {0, 0, 0, 0}, paint), tile};
}

void MeshView::Draw(Batch& batch, DrawLayer) {
    constexpr glm::vec2 tileSize{96, 128};
    auto* view = ArenaView::Current();
    if (!view || !material || mesh.triangles.empty()) return;
    const float unit = view->Detail(), stretch = view->PixelsPerUnit() / unit;
    const glm::vec2 origin = view->ToPixels({0, 0, 0}), first = glm::round(seen.at * unit),
                    last = glm::round(seen.End() * unit);
    auto onScreen = [&](glm::vec2 at) {
        return glm::round(origin + at * stretch);
    };  // whole pixels, or seams would show
    std::uint64_t number = 0;
    for (glm::vec2 at = first; at.y < last.y; at.y += tileSize.y)
        for (at.x = first.x; at.x < last.x; at.x += tileSize.x, ++number) {
            const Rect tile{at, glm::min(tileSize, last - at)},
                shown{onScreen(at), onScreen(tile.End()) - onScreen(at)};
            if (!view->Sees(shown)) continue;
            Sprites::Key key{Sprites::MeshTile, std::uint64_t(Id()), version << 32 | number, std::uint64_t(unit * 16)};
            batch.Image(Engine::Sprites().Get(key, [&] { return PaintTile(tile, unit); })->picture, shown);
        }
}
