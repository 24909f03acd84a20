/*
 * Draws an icon from its parts, each of which is the convex hull around a few circles. Draw()
 * picks the square and has the Ui show a picture of the icon, for which Paint() supplies the
 * shapes when it is needed. Paint() works in the icon's own 100 units and converts to the target
 * square at the end.
 */
#include "engine/ui/Icon.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Ui.h"

// Positive if the path a, b, c turns clockwise on a screen with y down, zero if the points lie in
// a line.
static float Turn(glm::vec2 a, glm::vec2 b, glm::vec2 c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

/// The skin around the circles: the outermost of the points on them all.
static Outline Skin(const std::vector<glm::vec3>& circles, float grown, float unit) {
    Outline points;
    for (auto& circle : circles)
        for (auto point : Ellipse(circle, glm::vec2(std::max(circle.z + grown, 0.1f)), unit)) points.push_back(point);
    // The hull needs its points from left to right; equal x are ordered by y.
    std::ranges::sort(points, {}, [](glm::vec2 p) { return std::pair(p.x, p.y); });
    Outline skin;
    for (int side = 0; side < 2; ++side) {  // there along the one side, back along the other
        std::size_t first = skin.size();
        // `first` keeps the way back from removing points of the side that is already finished.
        // Points in a line and duplicates have a turn of 0 and are dropped.
        for (auto point : points) {
            while (skin.size() >= first + 2 && Turn(skin.end()[-2], skin.back(), point) <= 0) skin.pop_back();
            skin.push_back(point);
        }
        // The last point of this side is also the first of the next one.
        skin.pop_back();
        std::ranges::reverse(points);
    }
    return skin;
}

void Icon::Paint(Batch& batch, const Rect& square, float inkWidth) const {
    float unit = square.size.x / side;
    auto placed = [&](Outline outline) {
        for (auto& point : outline) point = square.at + point * unit;
        return outline;
    };
    auto& theme = Engine::Theme();
    // The ink of the whole icon comes before the first colour, so parts that touch share one
    // outline instead of being cut apart by lines.
    for (auto& part : parts)
        if (part.inked) batch.Shape(placed(Skin(part.around, inkWidth / unit, unit)), theme.ink);
    for (auto& part : parts) {
        auto outline = placed(Skin(part.around, 0, unit));
        auto [low, high] = std::ranges::minmax(outline, {}, &glm::vec2::y);
        auto [left, right] = std::ranges::minmax(outline, {}, &glm::vec2::x);
        // The lightest spot lies up and to the left of the middle.
        glm::vec2 heart{glm::mix(left.x, right.x, 0.35f), glm::mix(low.y, high.y, 0.3f)};
        // The lower limit keeps the division below from dividing by zero.
        float top = low.y, height = std::max(high.y - low.y, 0.01f);
        batch.Shape(outline, heart, Mix(part.colour, theme.light, part.shine), [&](glm::vec2 corner) {
            // The lower a corner, the more shade it gets: with a shine of 0.45, none at the top
            // and 9% at the foot.
            return Mix(part.colour, theme.shade, (corner.y - top) / height * part.shine * 0.2f);
        });
    }
}

void Icon::Draw(Batch& batch, const Rect& box, Colour tint) const {
    float length = std::min(box.size.x, box.size.y);
    Rect square{box.Centre() - length / 2, glm::vec2(length)};
    // Lines are 5 units wide, but at most 6% of the square: 5 in a square of 100 units, 3 in one
    // of 50.
    Engine::Ui().icons.Draw(
        batch, this, square, Engine::Theme().ink, tint,
        [&](Batch& inner, const Rect& all, float unit) { Paint(inner, all, std::min(5 * unit, all.size.x * 0.06f)); });
}
