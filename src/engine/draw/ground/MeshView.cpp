#include "engine/draw/ground/MeshView.h"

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

Sprite MeshView::PaintBand(const Rect& band, float unit) const {
    std::vector<glm::vec2> corners;
    for (auto& vertex : mesh.vertices) corners.push_back(glm::round(Flattened(vertex) * unit) - band.at);
    auto shown = material->At(unit);
    auto picture = Picture::Paint(band.size, {0, 0, 0, 0},
                                  [&](Batch& batch) { batch.Triangles(shown, corners, mesh.uv, mesh.triangles); });
    return {picture, band};
}

void MeshView::Draw(Batch& batch, DrawLayer) {
    constexpr float bandHeight = 384;
    auto* view = ArenaView::Current();
    if (!view || !material || mesh.triangles.empty()) return;
    float unit = view->Detail(), stretch = view->PixelsPerUnit() / unit;
    glm::vec2 origin = view->ToPixels({0, 0, 0}), first = glm::round(seen.at * unit),
              last = glm::round(seen.End() * unit);
    for (std::uint64_t number = 0; first.y < last.y; first.y += bandHeight, ++number) {
        Rect band{first, {last.x - first.x, std::min(bandHeight, last.y - first.y)}};
        if (!view->Sees({origin + band.at * stretch, band.size * stretch})) continue;
        Sprites::Key key{Sprites::MeshBand, std::uint64_t(Id()), version << 32 | number, std::uint64_t(unit * 16)};
        auto sprite = Engine::Sprites().Get(key, [&] { return PaintBand(band, unit); });
        batch.Image(sprite->picture, {origin + band.at * stretch, band.size * stretch});
    }
}
