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
        picture = nullptr;  // nobody walks back
        return;
    }
    if (!picture || detail != view->Detail() || paintedAt != centre || paintedLook != look.get()) {
        detail = view->Detail();
        paintedAt = centre;
        paintedLook = look.get();
        GroundPainter painter(*this, centre, detail);
        picture = painter.Paint();
        area = painter.Area();
    }
    float stretch = view->PixelsPerUnit() / detail;
    batch.Image(picture, {view->ToPixels(centre) + area.at * stretch, area.size * stretch});
}
