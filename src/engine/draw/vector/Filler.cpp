/*
 * Fills outlines with smooth edges. Fill() collects their edges and works through bands of
 * `rowsAtOnce` rows: Note() cuts each edge into rows, and NoteInRow() stores in `gains` how much
 * the winding changes from pixel to pixel. Sweep() then adds these up from left to right and hands
 * the covered runs to the brush. It also clears the gains, because the next band uses the same
 * memory.
 */
#include "engine/draw/vector/Filler.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <utility>

#include "engine/draw/vector/Four.h"

namespace {

using FourGains = float __attribute__((vector_size(16)));
using FourCovers = int __attribute__((vector_size(16)));

bool IsNothing(Four four) {
    using Two = std::uint64_t __attribute__((vector_size(16)));
    return (Two(four)[0] | Two(four)[1]) == 0;
}

/// Adds to each of the four numbers all numbers before it.
FourGains RunningSums(FourGains gains) {
    // For 1, 2, 3, 4, this step gives 1, 3, 5, 7, and the next one 1, 3, 6, 10.
    gains += __builtin_shufflevector(FourGains{}, gains, 0, 4, 5, 6);
    return gains + __builtin_shufflevector(FourGains{}, gains, 0, 1, 4, 5);
}

Four CoversOf(FourGains windings, Filler::Rule rule) {
    FourCovers covers = __builtin_convertvector(__builtin_elementwise_abs(windings) * 256 + 0.5f, FourCovers);
    // Two windings cancel out: 1 gives 256, 1.5 gives 384 and thus 128, and 2 gives 512, of which
    // 0 remains.
    if (rule == Filler::Rule::EvenOdd) covers = 256 - __builtin_elementwise_abs(256 - (covers & 511));
    return Four(covers < 255 ? covers : 255);
}

}  // namespace

// The spare cells take the gains of edges at or beyond the right border, which go to cells
// `size.x` and `size.x + 1`, and let Sweep() read whole groups of four.
Filler::Filler(const Dots& onto)
    : onto(onto), pitch(onto.size.x / 4 * 4 + 8), gains(std::size_t(pitch * rowsAtOnce)), covers(std::size_t(pitch)) {
    std::ranges::fill(noted, Reach{INT_MAX, 0});
}

void Filler::Fill(const std::vector<Polyline>& outlines, Rule rule, const Brush& brush) {
    edges.clear();
    float top = float(onto.size.y), bottom = 0;
    // Starts with the edge from the last point to the first, so every outline is filled as if
    // closed.
    for (auto& [points, closed] : outlines)
        for (std::size_t i = 0, before = points.size() - 1; i < points.size(); before = i++) {
            const glm::vec2 from = points[before], to = points[i];
            // Level edges change no winding, and Note() would divide by their height. The negation
            // also drops NaN.
            if (!(std::abs(from.y - to.y) > 1e-6f && glm::dot(from, from) + glm::dot(to, to) < 1e14f)) continue;
            auto& edge = edges.emplace_back(from.y < to.y ? Edge{from, to, 1} : Edge{to, from, -1});
            top = std::min(top, edge.top.y), bottom = std::max(bottom, edge.bottom.y);
        }
    const int end = std::min(int(bottom) + 1, onto.size.y);
    for (int first = std::max(int(top), 0), next; first < end; first = next) {
        next = std::min((first / rowsAtOnce + 1) * rowsAtOnce, end);
        for (auto& edge : edges)
            if (edge.top.y < float(next) && edge.bottom.y > float(first)) Note(edge, first, next);
        // Only now are all edges of the band noted, which the sums along a row depend on.
        for (int y = first; y < next; ++y) Sweep(y, rule, brush);
    }
}

void Filler::Note(const Edge& edge, int firstRow, int endRow) {
    const float slope = (edge.bottom.x - edge.top.x) / (edge.bottom.y - edge.top.y);
    const float bottom = std::min(edge.bottom.y, float(endRow));
    float y = std::max(edge.top.y, float(firstRow)), x = edge.top.x + slope * (y - edge.top.y);
    for (int row = int(y); y < bottom; ++row) {
        // The position is computed from the top of the edge each time, so rounding errors don't
        // add up.
        const float nextY = std::min(float(row + 1), bottom), nextX = edge.top.x + slope * (nextY - edge.top.y);
        NoteInRow(row % rowsAtOnce, std::min(x, nextX), std::max(x, nextX), (nextY - y) * edge.winding);
        x = nextX, y = nextY;
    }
}

/// Distributes the `gain` of an edge to the pixels that it crosses in this row. Each gets the part of its area to the
/// right of the edge; the rest is added to the next pixel.
void Filler::NoteInRow(int row, float left, float right, float gain) {
    float* const cells = gains.data() + row * pitch;
    auto note = [cells](int cell, float middle, float share) {
        // An upright edge at 3.25 with gain 1 adds 0.75 to cell 3 and 0.25 to cell 4, so the
        // running sum is 0.75, then 1.
        const float forNext = share * (middle - float(cell));
        cells[cell] += share - forNext, cells[cell + 1] += forNext;
    };
    const float width = float(onto.size.x), from = std::clamp(left, 0.f, width), to = std::clamp(right, 0.f, width);
    const int first = int(from), last = int(to);
    noted[row] = {std::min(noted[row].first, first), std::max(noted[row].end, last + 2)};
    if (from == to || (first == last && left >= 0)) return note(first, (from + to) / 2, gain);

    const float perPixel = gain / (right - left);
    // What lies left of the picture covers the whole row. From -1 to 3 with gain 1, cell 0 gets
    // this 0.25 in addition to its own share.
    if (left < 0) cells[0] -= left * perPixel;
    for (int cell = first; cell <= last; ++cell) {
        const float begin = std::max(float(cell), from), end = std::min(float(cell + 1), to);
        note(cell, (begin + end) / 2, (end - begin) * perPixel);
    }
}

/// Paints a row from its gains, then sets the gains to zero.
void Filler::Sweep(int y, Rule rule, const Brush& brush) {
    const auto [first, end] = std::exchange(noted[y % rowsAtOnce], {INT_MAX, 0});
    float* const cells = gains.data() + y % rowsAtOnce * pitch;
    std::uint32_t* const found = covers.data();
    FourGains winding{};
    Four steady{};  // how much of each pixel is covered until the next edge
    // An untouched row has `end` 0, so the loop is skipped and nothing is laid.
    int begun = -1, x = first & ~3;
    auto lay = [&] {
        const int count = std::min(x, onto.size.x) - begun;
        if (begun >= 0 && count > 0) brush.Lay(onto, {begun, y}, count, found + begun);
        begun = -1;
    };
    for (; x < end; x += 4) {
        FourGains four;
        std::memcpy(&four, cells + x, sizeof four);
        Four here = steady;
        if (!IsNothing(Four(four))) {
            std::memset(cells + x, 0, sizeof four);
            four = winding + RunningSums(four);
            here = CoversOf(four, rule);
            // The last of the four sums applies to everything up to the next edge, so groups
            // without gains can reuse `steady`.
            winding = FourGains{} + four[3], steady = Four{} + here[3];
        }
        if (IsNothing(here)) {
            lay();
            continue;
        }
        if (begun < 0) begun = x;
        std::memcpy(found + x, &here, sizeof here);
    }
    lay();
}
