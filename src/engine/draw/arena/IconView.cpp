#include "engine/draw/arena/IconView.h"

#include <cmath>

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

float IconView::Distance() const {
    return paving ? 2e6f : Owner().Position().z;
}

void IconView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || !icon || colour.a <= 0) return;
    auto place = Owner().World();
    // While the scale changes, the picture for the scale 1 is stretched, since painting one for each frame would be
    // slow. When the scale stays the same, a sharp picture is painted for it.
    float scale = std::abs(place.scale.x), made = scale == lastScale || lastScale == 0 ? scale : 1;
    lastScale = scale;
    glm::vec2 at = view->ToPixels(place.position), size = icon->Box().size;
    float reach = 2 * width * scale * std::max(size.y / size.x, 1.f) * view->PixelsPerUnit();
    if (scale <= 0.01f || !view->Sees(Rect{at, {1, 1}}.Grown(reach))) return;

    glm::vec3 ahead = place.rotation * glm::vec3(0, 0, 1);
    float turn = turns ? glm::degrees(std::atan2(ahead.x, lying ? ahead.z : (ahead.z + ahead.y) * slant)) : 0;
    auto sprite = icon->Turned(lying || centred ? icon->Box().Centre() : glm::vec2(0), width * made * view->Detail(),
                               turn, lying ? slant : 1);
    if (!sprite) return;
    glm::vec2 stretch = glm::vec2(place.scale.x, lying ? place.scale.z : place.scale.y) / made *
                        (view->PixelsPerUnit() / view->Detail());
    Rect part{{0, 0}, sprite->around.size};
    if (sinks && place.position.y < 0)
        part.size.y += std::round(place.position.y * slant * view->PixelsPerUnit() / stretch.y);
    if (part.size.y < 1) return;
    batch.effects.white = flash;
    batch.Image(sprite->picture, {at + sprite->around.at * stretch, part.size * stretch}, colour, part);
    batch.effects = {};
}
