/*
 * Draws a text centred on its object; one measured rectangle serves the visibility test, the
 * scaling and the drawing.
 */
#include "engine/draw/arena/LabelView.h"

#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/fonts/Font.h"
#include "engine/world/Object.h"

void LabelView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || text.empty()) return;
    float pixels = std::round(size * view->Detail());
    glm::vec2 room = Engine::Font().Measure(text, pixels);
    glm::vec2 corner = glm::round(view->ToPixels(Owner().Position()) - room * 0.5f);
    if (!view->Sees({corner, room})) return;
    auto before = batch.Transform();
    glm::vec2 scale = Owner().Local().scale;
    // The shift keeps the middle in place: with a middle of 100 and a scale of 2, 100 * 2 - 100 is
    // 100 again.
    batch.SetTransform({{scale.x, 0}, {0, scale.y}, (corner + room * 0.5f) * (1.f - scale)});
    Engine::Font().Draw(batch, text, corner, {pixels, colour, pixels * 0.12f, {}, 1});
    batch.SetTransform(before);
}
