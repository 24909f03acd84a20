#include "engine/draw/ground/GroundView.h"

#include "engine/Engine.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/ground/GroundPainter.h"
#include "engine/world/Object.h"

/// The height of a band on the screen, in units. Sections are painted in bands, since a whole one would delay a frame.
static const float heightOfGroundBand = 1.7f;

/// The area of each band overlaps the next one a little, so that there is no gap between them.
Rect GroundView::AreaOfBand(std::size_t number, float detail) const {
    Rect area = GroundPainter::AreaOf(*this, detail);
    float height = heightOfGroundBand * detail, top = area.at.y + std::floor(float(number) * height);
    return area.Common({{area.at.x, top}, {area.size.x, std::ceil(height) + 3}});
}

void GroundView::OnCreate() {
    disposables += Engine::Screen().changed.Subscribe([this] { bands.clear(); });
}

void GroundView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || !look) return;
    glm::vec3 centre = Owner().Position();
    glm::vec2 whole = (size + glm::vec2(2 * border, 0)) * glm::vec2(1, slant) * view->PixelsPerUnit();
    if (!GroundTile::IsNear(*view, {view->ToPixels(centre) - whole * 0.5f, whole})) {
        bands.clear();  // frees the memory, since players never return to an earlier section
        return;
    }
    if (paintedAt != centre || paintedLook != look.get()) {
        paintedAt = centre;
        paintedLook = look.get();
        bands.clear();
    }
    bands.resize(std::size_t(std::ceil(size.y * slant / heightOfGroundBand)));
    auto shown = [&](std::size_t number, float detail) {
        Rect area = AreaOfBand(number, detail);
        float stretch = view->PixelsPerUnit() / detail;
        return Rect{view->ToPixels(centre) + area.at * stretch, area.size * stretch};
    };
    for (std::size_t i = 0; i < bands.size(); ++i) {
        auto& band = bands[i];
        const float detail = view->Detail();
        const Rect now = shown(i, detail);
        if (!GroundTile::IsNear(*view, now)) continue;
        band.Prepare(detail, view->Sees(now),
                     [&] { return GroundPainter(*this, centre, detail, AreaOfBand(i, detail)).Paint(); });
        if (band.Shown()) batch.Image(band.Shown(), shown(i, band.Detail()));
    }
}
