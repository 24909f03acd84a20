#include "engine/draw/ground/MeshView.h"

#include <span>

#include "engine/draw/arena/ArenaView.h"

/// Width and height of a tile on the screen, in units. Painting a larger tile would delay a frame.
static const glm::vec2 sizeOfMeshTile{2.7f, 3.6f};

static glm::vec2 Flattened(glm::vec3 point) {
    return {point.x, -(point.z + point.y) * slant};
}

void MeshView::SetMesh(::Mesh next) {
    mesh = std::move(next);
    tiles.clear();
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

/// Returns the part of a convex polygon inside the box. It is rounded to whole pixels, so that there are no gaps
/// between neighbouring polygons.
static std::vector<glm::vec2> CutTo(const Rect& box, std::vector<glm::vec2> polygon) {
    for (int side = 0; side < 4; ++side) {
        auto depth = [&](glm::vec2 point) { return (side < 2 ? point - box.at : box.End() - point)[side % 2]; };
        std::vector<glm::vec2> kept;
        for (std::size_t i = 0; i < polygon.size(); ++i) {
            glm::vec2 from = polygon[i], to = polygon[(i + 1) % polygon.size()];
            if (depth(from) >= 0) kept.push_back(from);
            if (depth(from) * depth(to) < 0)
                kept.push_back(glm::mix(from, to, depth(from) / (depth(from) - depth(to))));
        }
        polygon = std::move(kept);
    }
    for (auto& point : polygon) point = glm::floor(point + 0.499f);  // rounds halves in the same direction everywhere
    return polygon;
}

/// Draws the part of a triangle inside `seen`, covered with the thicket. `onThicket` has the positions of the
/// triangle's corners on the thicket, in pixels. The triangle is cut because painting all of it would take too long,
/// and graphics cards don't draw triangles that extend beyond their picture.
static void DrawOvergrown(Batch& batch, const Thicket& thicket, float unit, const Rect& seen,
                          const std::vector<glm::vec2>& corners, const std::vector<glm::vec2>& onThicket) {
    const auto shown = CutTo(seen, corners);
    const glm::mat2 sides(corners[1] - corners[0], corners[2] - corners[0]);
    if (shown.size() < 3 || glm::determinant(sides) == 0) return;
    const auto toThicket = glm::mat2(onThicket[1] - onThicket[0], onThicket[2] - onThicket[0]) * glm::inverse(sides);
    std::vector<glm::vec2> under;
    for (glm::vec2 point : shown) under.push_back(onThicket[0] + toThicket * (point - corners[0]));
    Rect part = BoxAround(under);
    part = Rect{glm::floor(part.at), glm::ceil(part.size)}.Grown(1).Common({{0, 0}, thicket.SizeAt(unit)});
    if (part.IsEmpty()) return;
    for (auto& place : under) {
        place = glm::clamp((place - part.at) / part.size, 0.f, 1.f);
        if (thicket.IsMirrored()) place.x = 1 - place.x;
    }
    std::vector<int> fan;
    for (int last = 2; last < int(shown.size()); ++last) fan.insert(fan.end(), {0, last - 1, last});
    batch.Triangles(thicket.Paint(part, unit), shown, under, fan);
}

std::shared_ptr<Picture> MeshView::PaintTile(const Rect& tile, float unit) const {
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
    return Picture::Collage(tile.size, {0, 0, 0, 0}, paint);
}

void MeshView::OnCreate() {
    disposables += Engine::Screen().changed.Subscribe([this] { tiles.clear(); });
}

void MeshView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || !material || mesh.triangles.empty()) return;
    const float unit = view->Detail(), stretch = view->PixelsPerUnit() / unit;
    const glm::vec2 origin = view->ToPixels({0, 0, 0});
    // Tiles are rounded to whole pixels, so that there are no gaps between them.
    auto onScreen = [&](const Rect& pixels) {
        const glm::vec2 from = glm::round(origin + pixels.at * stretch);
        return Rect{from, glm::round(origin + pixels.End() * stretch) - from};
    };
    const Rect whole{glm::round(seen.at * unit), glm::round(seen.End() * unit) - glm::round(seen.at * unit)};
    if (!GroundTile::IsNear(*view, onScreen(whole))) return tiles.clear();  // frees the memory: players never walk back
    const glm::ivec2 count = glm::ceil(seen.size / sizeOfMeshTile);
    tiles.resize(std::size_t(count.x * count.y));
    for (int i = 0; i < int(tiles.size()); ++i) {
        const glm::vec2 place(i % count.x, i / count.x);
        auto cornerAt = [&](glm::vec2 at) {
            return glm::min(glm::round((seen.at + at * sizeOfMeshTile) * unit), whole.End());
        };
        const Rect tile{cornerAt(place), cornerAt(place + 1.f) - cornerAt(place)}, shown = onScreen(tile);
        if (tile.IsEmpty() || !GroundTile::IsNear(*view, shown)) continue;
        tiles[std::size_t(i)].Prepare(unit, view->Sees(shown), [&] { return PaintTile(tile, unit); });
        if (auto& picture = tiles[std::size_t(i)].Shown()) batch.Image(picture, shown);
    }
}
