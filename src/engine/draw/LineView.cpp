/*
 * Draws a line through world points as capsules, one for each pair of neighbours, if there is a
 * current arena view.
 */
#include "engine/draw/LineView.h"

#include "engine/draw/ArenaView.h"

void LineView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    float radius = width * view->PixelsPerUnit() / 2, last = float(points.size()) - 1;
    // The colour advances by point, not by length.
    auto colourAt = [&](std::size_t i) { return Mix(colour, endColour.value_or(colour), float(i) / last); };
    for (std::size_t i = 1; i < points.size(); ++i) {
        glm::vec2 from = view->ToPixels(points[i - 1]), to = view->ToPixels(points[i]);
        Colour start = colourAt(i - 1), end = colourAt(i);
        // Each corner takes the colour of the nearer end.
        batch.Shape(Hull(from, radius, to, radius), (from + to) * 0.5f, Mix(start, end, 0.5f), [&](glm::vec2 corner) {
            return glm::distance(corner, from) < glm::distance(corner, to) ? start : end;
        });
    }
}
