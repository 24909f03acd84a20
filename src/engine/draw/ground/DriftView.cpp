/*
 * Computes where each icon is from its index, the game time and the view, so no positions are
 * stored or updated.
 */
#include "engine/draw/ground/DriftView.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/ground/GroundLook.h"

void DriftView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || icons.empty()) return;
    float unit = view->Detail(), time = float(std::fmod(Engine::Time().Game(), 3600));
    glm::vec2 room = Engine::Screen().Size() + unit, origin = view->ToPixels({0, 0, 0});
    for (int i = 0; i < count; ++i) {
        auto chance = [&](unsigned what) { return ChanceAt(i, 1, what); };
        // `near` is 0, 0.5 or 1 and sets both speed and size: the icon's own time runs 0.6, 1 or
        // 1.4 times as fast.
        float near = std::round(chance(1) * 2) / 2, own = time * (0.6f + 0.8f * near) + 60 * chance(2);
        glm::vec2 way = wind * own + glm::vec2(sway * std::sin(own * 1.3f), 0);
        glm::vec2 at = origin + glm::vec2(chance(3), chance(4)) * room + way * glm::vec2(unit, -unit);
        auto& icon = icons[std::size_t(i) % icons.size()];
        if (!icon) continue;
        // `room` is one unit larger than the screen, so the middle of an icon wraps around half a
        // unit outside.
        if (auto sprite = icon->Turned(icon->Box().Centre(), glm::mix(width.x, width.y, near) * unit, spin * own))
            sprite->Draw(batch, glm::mod(at, room) - unit / 2);
    }
}
