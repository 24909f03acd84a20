/*
 * Draws a ring as short straight pieces in three layers: a wide rim, a narrower empty band and the
 * filled part on top.
 */
#include "engine/draw/arena/RingView.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

void RingView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    const glm::vec3 middle = Owner().Position();
    const float pixels = view->PixelsPerUnit();
    if (!view->Sees(Rect{view->ToPixels(middle), {1, 1}}.Grown((radius + width) * pixels))) return;
    auto pointAt = [&](float turn) {
        const float angle = turn * glm::two_pi<float>();
        return view->ToPixels(middle + glm::vec3(std::sin(angle), 0, std::cos(angle)) * radius);
    };
    auto drawArc = [&](float end, float thickness, Colour ink) {
        constexpr float piece = 1 / 28.f;
        // The last piece is cut at `end`: a part of 0.05 gives one whole piece up to about 0.036
        // and one from there to 0.05. At 0, nothing is drawn.
        for (float from = 0; from < end; from += piece)
            batch.Shape(Hull(pointAt(from), thickness * pixels / 2, pointAt(std::min(from + piece, end)),
                             thickness * pixels / 2),
                        ink);
    };
    constexpr Colour rim{0.17f, 0.11f, 0.24f, 1}, empty{0.44f, 0.38f, 0.56f, 1};
    drawArc(1, width, rim);
    drawArc(1, width * 0.5f, empty);
    drawArc(part, width * 0.6f, colour);
}
