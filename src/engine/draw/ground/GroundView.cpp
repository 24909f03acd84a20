#include "engine/draw/ground/GroundView.h"

#include "engine/draw/ArenaView.h"
#include "engine/draw/ground/GroundPainter.h"
#include "engine/world/Object.h"

void GroundView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || !look) return;
    glm::vec3 centre = Owner().Position();
    glm::vec2 whole = (size + glm::vec2(2 * border, 0)) * glm::vec2(1, slant) * view->PixelsPerUnit();
    if (!view->Sees({view->ToPixels(centre) - whole * 0.5f, whole})) {
        bands.clear();  // nobody walks back
        return;
    }
    if (detail != view->Detail() || paintedAt != centre || paintedLook != look.get()) {
        detail = view->Detail();
        paintedAt = centre;
        paintedLook = look.get();
        bands.clear();
    }
    // A whole section at once would hold up a frame. Each band reaches a pixel under the next, so that none gapes.
    constexpr float bandHeight = 192;
    Rect area = GroundPainter::AreaOf(*this, detail);
    bands.resize(std::size_t(std::ceil(area.size.y / bandHeight)));
    float stretch = view->PixelsPerUnit() / detail;
    for (std::size_t i = 0; i < bands.size(); ++i) {
        float top = area.at.y + float(i) * bandHeight;
        Rect band{{area.at.x, top}, {area.size.x, std::min(bandHeight + 1, area.End().y - top)}};
        Rect shown{view->ToPixels(centre) + band.at * stretch, band.size * stretch};
        if (!view->Sees(shown)) continue;
        if (!bands[i]) bands[i] = GroundPainter(*this, centre, detail, band).Paint();
        batch.Image(bands[i], shown);
    }
}
