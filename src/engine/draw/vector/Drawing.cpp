/*
 * Paints the chosen shapes over each other, each with its fill before its stroke, so that the
 * stroke lies on top. The colours are divided by their opacity once, after the last shape.
 */
#include "engine/draw/vector/Drawing.h"

#include <algorithm>

std::span<const Drawing::Shape> Drawing::ShapesOf(int group) const {
    if (group < 0) return shapes;
    auto& [id, box, first, end] = groups[std::size_t(group)];
    return std::span(shapes).subspan(std::size_t(first), std::size_t(end - first));
}

void Drawing::Paint(const glm::mat3x2& toPixels, const Dots& onto, int group) const {
    for (int y = 0; y < onto.size.y; ++y) std::fill_n(onto.Row(y), onto.size.x, 0);
    Filler filler(onto);
    for (auto& [path, place, fill, stroke, pen, rule] : ShapesOf(group)) {
        const glm::mat3x2 seen = After(toPixels, place);
        const auto lines = path.InPixels(seen);
        if (fill) filler.Fill(lines, rule, Brush(*fill, seen));
        if (!stroke) continue;
        // A line has the same width in all directions, even if the transform flattens its shape.
        const glm::mat2 rows = glm::transpose(glm::mat2(seen));
        // The mean of both directions: a transform that stretches by 2 across and 3 down gives
        // 2.5.
        const float scale = (glm::length(rows[0]) + glm::length(rows[1])) / 2;
        filler.Fill(pen->Trace(lines, scale), Filler::Rule::NonZero, Brush(*stroke, seen));
    }
    Unmultiply(onto);
}
