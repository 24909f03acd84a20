/*
 * Puts child i into row i / across and column i % across, with the column count computed alike for
 * the size hint and for placing. If that count follows the width, the width must be final before
 * any height is asked for.
 */
#include "engine/ui/layout/GridLayout.h"

#include <algorithm>

#include "engine/base/Number.h"

static int DivideUp(int count, int by) {
    return (count + by - 1) / by;
}

int GridLayout::ColumnsFor(int count) const {
    if (columns > 0) return columns;
    if (rows > 0) return std::max(DivideUp(count, rows), 1);
    // One spacing is added because none follows the last column: 320 inside with cells of 100 and
    // spacing 10 gives 330 / 110 = 3.
    return std::max(ToInt((Inside(0) + spacing.x + 0.01f) / std::max(cell.x + spacing.x, 1.f)), 1);
}

float GridLayout::LengthOf(int cells, int axis) const {
    return cells > 0 ? float(cells) * (cell[axis] + spacing[axis]) - spacing[axis] : 0;
}

SizeHint GridLayout::SizeHintFor(int axis) {
    int count = int(Children().size()), across = ColumnsFor(count);
    float length = padding.Sum(axis) + LengthOf(axis ? DivideUp(count, across) : std::min(across, count), axis);
    bool fits = !axis && !columns && !rows;  // the number of columns depends on the width, so one column is the minimum
    return {fits ? padding.Sum(0) + cell.x : length, length, 0};
}

void GridLayout::Arrange(int axis) {
    auto children = Children();
    int count = int(children.size()), across = ColumnsFor(count), widest = std::min(across, count);
    for (int i = 0; i < count; ++i) {
        // With 7 children in 3 columns, row 2 holds 7 - 6 = 1 cell.
        int row = i / across, inRow = alignsLastRow ? std::min(across, count - row * across) : widest;
        float start = StartOf(axis, LengthOf(axis ? DivideUp(count, across) : inRow, axis));
        children[std::size_t(i)]->Place(axis, start + float(axis ? row : i % across) * (cell[axis] + spacing[axis]),
                                        cell[axis]);
    }
}
