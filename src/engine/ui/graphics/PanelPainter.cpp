/*
 * Computes the colours of a panel's pixels from a set of nested round boxes, which the constructor
 * derives from the look. Whole() and Shrunk() both go through Paint() and PaintRow(), which ask
 * At() for a pixel's colour and use shortcuts where neighbours are alike or where there is nothing
 * but the face. A shrunk picture is computed at the positions its pixels have on the whole panel,
 * so its corners match those of the full picture. The painter keeps a reference to the look, which
 * must outlive it.
 */
#include "engine/ui/graphics/PanelPainter.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Icon.h"
#include "engine/draw/raster/Dots.h"

/// The number of pixels between the corners of a panel from Shrunk().
static const int betweenCorners = 24;
// The number of steps in the gradient's table. The table has one entry more, since both ends are
// included.
static const int shadesOfRamp = 256;

/// Mixes two colours; `part` is the share of the second. A transparent colour doesn't change the hue of the other one.
static Colour Beside(Colour first, Colour second, float part) {
    if (part <= 0) return first;
    if (part >= 1) return second;
    float opacity = first.a + (second.a - first.a) * part;
    // The second colour counts by its share of the resulting opacity. Halfway from an opaque
    // colour to a transparent one, the opacity is 0.5 and the second one's weight is 0 * 0.5 / 0.5
    // = 0, so the hue stays that of the first.
    Colour mixed = Mix(first, second, opacity > 0 ? second.a * part / opacity : part);
    mixed.a = opacity;
    return mixed;
}

static Colour LaidOver(Colour under, Colour over) {
    return Beside(under, {over.r, over.g, over.b, 1}, over.a);
}

PanelPainter::RoundBox PanelPainter::RoundBox::Inset(float by) const {
    RoundBox inner{left + by, top + by, right - by, bottom - by, {}};
    for (int i = 0; i < 4; ++i) inner.radii[i] = std::max(radii[i] - by, 0.f);
    return inner;
}

float PanelPainter::RoundBox::Distance(float x, float y) const {
    float halfWide = (right - left) / 2, halfHigh = (bottom - top) / 2;
    x -= left + halfWide;
    y -= top + halfHigh;
    // Here y grows downwards, so the index gives 0 and 1 for the upper left and right corners, 2
    // and 3 for the lower right and left ones, which is the clockwise order of the radii.
    float radius = std::min(radii[y < 0 ? x > 0 : 2 + (x < 0)], std::min(halfWide, halfHigh));
    // These are distances from the centre of the corner's circle. In a box of 100 by 100 with
    // radius 20, the point (95, 95) gives 15 and 15, so it is 21.2 from that centre and 1.2
    // outside the edge. Unless both are positive, the nearer straight edge decides.
    float outX = std::abs(x) - halfWide + radius, outY = std::abs(y) - halfHigh + radius;
    return (outX > 0 && outY > 0 ? std::sqrt(outX * outX + outY * outY) : std::max(outX, outY)) - radius;
}

PanelPainter::PanelPainter(const PanelLook& look, glm::ivec2 pixels, float unit) : look(look), size(pixels) {
    glm::vec4 radii = glm::min(look.radii * unit, float(std::min(size.x, size.y)) / 2);
    outer = {0, 0, float(size.x), float(size.y), {radii.x, radii.y, radii.z, radii.w}};
    raised = body = outer.Inset(look.outline * unit);
    raised.bottom -= look.foot * unit;
    filled = face = raised.Inset(look.border * unit);
    filled.right = face.left + (face.right - face.left) * std::clamp(look.share, 0.f, 1.f);
    // The margin is at most 14% of the face's height and the streak at most 36%, so it ends in the
    // upper half of the face.
    streak = filled.Inset(std::min(8 * unit, (face.bottom - face.top) * 0.14f));
    streak.bottom = streak.top + std::min((face.bottom - face.top) * 0.36f, 44 * unit);

    float reach = std::max({radii.x, radii.y, radii.z, radii.w, face.left}) + look.smoothing + 1;
    // The corners must contain everything that can't be stretched: the rounding, the smoothed
    // edges, the foot and the whole height of the light streak.
    corner = glm::ceil(glm::vec2(reach, std::max(reach + look.foot * unit, look.gloss > 0 ? streak.bottom + 1 : 0)));
    corner = glm::min(corner, size / 2);

    from = {look.from.x, 1 - look.from.y};
    along = glm::vec2(look.to.x, 1 - look.to.y) - from;
    // Divided by its squared length, the direction gives 0 at the start of the gradient and 1 at
    // its end when multiplied with an offset. For a gradient over half the height, (0, 0.5)
    // becomes (0, 2), and 0.5 * 2 = 1. The lower limit avoids a division by zero if both points
    // are the same.
    along /= std::max(glm::dot(along, along), 1e-6f);
    rowsAreEven = !look.radial && !look.picture && look.share >= 1 && (along.x == 0 || look.start == look.end);
    if (!rowsAreEven)
        for (int i = 0; i <= shadesOfRamp; ++i)
            ramp.push_back(Packed(Beside(look.start, look.end, float(i) / shadesOfRamp)));
    if (!look.picture) return;
    float ratio = look.pictureRatio > 0 ? look.pictureRatio : look.picture->Box().size.x / look.picture->Box().size.y;
    // The picture covers the panel and keeps its ratio. For a panel of 200 by 100 and a ratio of
    // 1, it is 200 by 200, and 50 rows are cut off at the top and at the bottom.
    float high = std::max(float(size.y), float(size.x) / ratio);
    if (auto painted = look.picture->In(glm::ceil(glm::vec2(high * ratio, high)))) {
        picture = painted->Read();
        pictureSize = painted->Size();
    }
}

float PanelPainter::Covers(const RoundBox& box, float x, float y) const {
    // A point on the edge is covered by half, and the value goes from 1 to 0 over the width of the
    // smoothing.
    float part = 0.5f - box.Distance(x, y) / (look.smoothing > 0.01f ? look.smoothing : 0.01f);
    return part < 0 ? 0 : part > 1 ? 1 : part;
}

float PanelPainter::RoomAround(float x, float y) const {
    float room = 1e9f;
    // `filled` can be left out, since PaintRow() uses this distance only if the share is 1, and
    // then `filled` equals `face`.
    for (auto* box : {&outer, &body, &raised, &face, &streak}) room = std::min(room, std::abs(box->Distance(x, y)));
    return room - look.smoothing;
}

float PanelPainter::PartAt(float x, float y) const {
    float across = (x - face.left) / std::max(face.right - face.left, 1.f) - from.x;
    float down = (y - face.top) / std::max(face.bottom - face.top, 1.f) - from.y;
    float part = look.radial ? std::sqrt((across * across + down * down) * (along.x * along.x + along.y * along.y))
                             : across * along.x + down * along.y;
    return std::min(std::max(0.f, part), 1.f);
}

Colour PanelPainter::Face(float x, float y) const {
    Colour colour = Beside(look.start, look.end, PartAt(x, y));
    if (picture.empty()) return colour;
    int column = int(x) + (pictureSize.x - size.x) / 2, row = int(y) + (pictureSize.y - size.y) / 2;
    column = std::clamp(column, 0, pictureSize.x - 1), row = std::clamp(row, 0, pictureSize.y - 1);
    return LaidOver(colour, Unpacked(picture[std::size_t(row * pictureSize.x + column)]));
}

Colour PanelPainter::At(float x, float y) const {
    // The layers are applied from the inside to the outside, so each one covers what lies beyond
    // its inner box. The border is laid over the face and lets it show through if it is
    // translucent, while the foot and the outline replace what is there.
    Colour colour = Face(x, y);
    if (look.gloss > 0) colour = LaidOver(colour, {1, 1, 1, look.gloss * Covers(streak, x, y)});
    // A share of 0 is handled separately, since points on a box without width would still count as
    // half covered.
    if (look.share < 1) colour = Beside(look.empty, colour, look.share > 0 ? Covers(filled, x, y) : 0);
    if (look.border > 0) colour = Beside(LaidOver(colour, look.borderColour), colour, Covers(face, x, y));
    if (look.foot > 0) colour = Beside(look.footColour, colour, Covers(raised, x, y));
    if (look.outline > 0) colour = Beside(look.ink, colour, Covers(body, x, y));
    return Fade(colour, Covers(outer, x, y));
}

std::shared_ptr<Picture> PanelPainter::Shrunk() const {
    if (look.picture) return Whole();
    glm::ivec2 shrunk = glm::min(size, corner * 2 + betweenCorners);
    // If the face is partly filled, the end of the filled part lies somewhere between the corners,
    // so the width can't be shrunk.
    return Paint({look.share < 1 ? size.x : shrunk.x, shrunk.y});
}

/// Converts a pixel of the painted picture to its position on the whole panel.
static float OnWholePanel(int pixel, int painted, int whole, int corner) {
    float at = float(pixel) + 0.5f;
    if (pixel < corner) return at;
    if (pixel >= painted - corner) return at + float(whole - painted);
    // With 200 pixels shrunk to 64 and corners of 20, pixel 32 is at 20 + 12.5 * 160 / 24 = 103.3.
    // If there is nothing between the corners, no pixel gets here, so the divisor isn't 0.
    return float(corner) + (at - float(corner)) * float(whole - 2 * corner) / float(painted - 2 * corner);
}

std::shared_ptr<Picture> PanelPainter::Paint(glm::ivec2 painted) const {
    return Picture::Written(painted, [&](const Dots& dots) {
        for (int row = 0; row < painted.y; ++row) PaintRow(dots.Row(row), row, painted);
    });
}

/// Paints a row. Pixels away from all edges are computed together, which is much faster.
void PanelPainter::PaintRow(Dot* dots, int row, glm::ivec2 painted) const {
    const float y = OnWholePanel(row, painted.y, size.y, corner.y);
    const int margin = corner.x + (look.gloss > 0 ? int(streak.left) + 1 : 0);
    const bool crossesFace = look.share >= 1 && row > corner.y && row < painted.y - corner.y;
    // In rows of large corners, neighbouring pixels without an edge nearby also get their colour together.
    const bool leaps = rowsAreEven && painted.x == size.x && corner.x > 40;
    for (int column = 0, next; column < painted.x; column = next) {
        const float x = OnWholePanel(column, painted.x, size.x, corner.x);
        const bool isBetweenEdges = column > margin && column < painted.x - margin;
        // Each case moves on by at least one pixel. A leap stops before the next smoothed edge:
        // with 8.4 pixels to the edge and a smoothing of 1, it covers 8 pixels.
        next = isBetweenEdges && (rowsAreEven || crossesFace) ? painted.x - margin
               : leaps ? std::min(column + 1 + std::max(int(RoomAround(x, y)), 0), painted.x)
                       : column + 1;
        if (isBetweenEdges && crossesFace && !rowsAreEven)
            PaintFace(dots, column, next, painted.x, y);
        else
            std::fill(dots + column, dots + next, Packed(At(x, y)));
    }
}

void PanelPainter::PaintFace(Dot* dots, int first, int end, int painted, float y) const {
    const float start = OnWholePanel(first, painted, size.x, corner.x);
    const float step = float(size.x - 2 * corner.x) / float(painted - 2 * corner.x);
    auto each = [&](auto dotAt) {
        for (int column = first; column < end; ++column) dots[column] = dotAt(start + step * float(column - first));
    };
    const glm::ivec2 spare = (pictureSize - size) / 2;
    each([&](float x) { return ramp[std::size_t(int(PartAt(x, y) * shadesOfRamp + 0.5f))]; });
    if (picture.empty()) return;
    // The size of an icon's picture is limited. If it is smaller than the panel, Face() repeats its edge.
    if (pictureSize.x < size.x || pictureSize.y < size.y) return each([&](float x) { return Packed(Face(x, y)); });
    // Columns and rows can be used directly as positions in the picture, because Shrunk() paints a
    // panel with a picture at its whole size.
    const Dot* over = picture.data() + (int(y) + spare.y) * pictureSize.x + spare.x;
    if (look.start.a >= 1 && look.end.a >= 1) return LayRow(over + first, end - first, {}, dots + first);
    for (int x = first; x < end; ++x)
        if (over[x] >> 24) dots[x] = Packed(LaidOver(Unpacked(dots[x]), Unpacked(over[x])));
}
