#include "tutorial/view/ShadeImage.h"

#include <glm/gtc/constants.hpp>

#include "engine/draw/Batch.h"

// The hole has round corners. The centre of a corner's arcs is `holeInset` inside the hole. The others are the radii at
// which the clear hole ends, the rim is brightest, and the full shade begins. All are in units of the canvas.
constexpr float holeInset = 34, holeClear = 44, holeRim = 52, holeDark = 74;
constexpr int piecesOfCorner = 6;

Rect ShadeImage::Hole() const {
    if (uvRect.IsEmpty()) return {};
    return {(0.25f - uvRect.at) / uvRect.size, 0.5f / uvRect.size};
}

static void DrawBar(Batch& batch, const Rect& within, glm::vec2 from, glm::vec2 to, Colour colour) {
    Rect bar = within.Common({from, to - from});
    if (bar.IsEmpty()) return;
    batch.Quad({bar.at, {bar.End().x, bar.at.y}, bar.End(), {bar.at.x, bar.End().y}}, {colour, colour, colour, colour});
}

/// Draws three rings around `core`: from the clear hole to the bright rim, from the rim to the full shade, and from
/// there to the rectangular `frame`, beyond which DrawBar() fills the screen.
static void DrawSoftEdge(Batch& batch, const Rect& core, const Rect& frame, float unit, Colour rim, Colour shade) {
    std::vector<std::array<glm::vec2, 4>> edgeRays;
    for (int corner = 0; corner < 4; ++corner) {
        glm::bvec2 isFar{corner == 0 || corner == 3, corner < 2};
        glm::vec2 middle = glm::mix(core.at, core.End(), isFar), tip = glm::mix(frame.at, frame.End(), isFar);
        for (int i = 0; i <= piecesOfCorner; ++i) {
            float angle = (float(corner) + float(i) / piecesOfCorner) * glm::half_pi<float>();
            glm::vec2 way{std::cos(angle), std::sin(angle)}, part = glm::abs(way);
            glm::vec2 onFrame = glm::round(glm::mix(middle, tip, part / std::max(part.x, part.y)));
            way *= unit;
            edgeRays.push_back({middle + way * holeClear, middle + way * holeRim, middle + way * holeDark, onFrame});
        }
    }
    const Colour colours[] = {Fade(rim, 0), rim, shade, shade};
    for (std::size_t i = 0; i < edgeRays.size(); ++i) {
        auto &a = edgeRays[i], &b = edgeRays[(i + 1) % edgeRays.size()];
        for (std::size_t ring = 0; ring < 3; ++ring)
            batch.Quad({a[ring], b[ring], b[ring + 1], a[ring + 1]},
                       {colours[ring], colours[ring], colours[ring + 1], colours[ring + 1]});
    }
}

/// Draws the shade in pieces. Their edges are rounded to whole pixels, or gaps would show between them.
void ShadeImage::Draw(Batch& batch, const Rect& box, float opacity) {
    Rect hole = Hole();
    if (hole.IsEmpty() || hole.Common({{0, 0}, {1, 1}}).size == glm::vec2(1)) return;
    glm::vec2 corner = batch.Transform() * glm::vec3(box.at, 1);
    Rect all{glm::round(corner), glm::round(box.size * batch.detail)};
    Rect core{all.at + glm::vec2(hole.at.x, 1 - hole.End().y) * all.size, hole.size * all.size};
    core = core.Grown(-std::min({holeInset * batch.detail, core.size.x / 2, core.size.y / 2}));
    Rect reach = core.Grown(holeDark * batch.detail + 1);
    glm::vec2 from = glm::floor(reach.at), to = glm::ceil(reach.End());

    Colour shade = Fade(colour, opacity);
    batch.SetTransform({1, 0, 0, 1, 0, 0});
    DrawBar(batch, all, all.at, {all.End().x, from.y}, shade);
    DrawBar(batch, all, {all.at.x, to.y}, all.End(), shade);
    DrawBar(batch, all, {all.at.x, from.y}, {from.x, to.y}, shade);
    DrawBar(batch, all, {to.x, from.y}, {all.End().x, to.y}, shade);
    DrawSoftEdge(batch, core, {from, to - from}, batch.detail, Fade(rim, opacity), shade);
}
