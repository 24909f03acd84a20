#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

void FlexibleGridLayoutGroup::OnCreate() {
    if (fitType == FitType::FixedRows && rows < 1) Log::Error(Describe() + ": rows has to be at least 1");
    if (fitType == FitType::FixedColumns && columns < 1) Log::Error(Describe() + ": columns has to be at least 1");
}

/// Finds rows, columns and the size of a cell. False when there is nothing to lay out.
bool FlexibleGridLayoutGroup::Measure() {
    int count = int(Owner().Children().size());
    if (count == 0) return false;
    auto linesOf = [count](int each) { return each > 0 ? (count + each - 1) / each : 0; };
    if (fitType <= FitType::Height) rows = columns = int(std::ceil(std::sqrt(count)));
    if (fitType == FitType::Width || fitType == FitType::FixedColumns) rows = linesOf(columns);
    if (fitType == FitType::Height || fitType == FitType::FixedRows) columns = linesOf(rows);
    if (rows < 1 || columns < 1) return false;
    if (fitX) cellSize.x = (Inside(0) - spacing.x * float(columns - 1)) / float(columns);
    if (fitY) cellSize.y = (Inside(1) - spacing.y * float(rows - 1)) / float(rows);
    if (GrowsAlong(0)) cellSize.x = cellSize.y * forceRatio;
    if (GrowsAlong(1)) cellSize.y = cellSize.x / forceRatio;
    return true;
}

float FlexibleGridLayoutGroup::LengthOf(int cells, int axis) const {
    return cells > 0 ? cellSize[axis] * float(cells) + spacing[axis] * float(cells - 1) : 0;
}

/// The length of all arranged children, including the padding.
float FlexibleGridLayoutGroup::ContentLength(int axis) const {
    int count = int(Children().size()), across = std::max(columns, 1);
    return LengthOf(axis ? (count + across - 1) / across : std::min(count, columns), axis) + padding.Sum(axis);
}

/// Asks a layout around the grid for exactly the length that the grid gives itself.
SizeHint FlexibleGridLayoutGroup::SizeHintFor(int axis) {
    if (!GrowsAlong(axis)) return {};
    Measure();
    return {ContentLength(axis), ContentLength(axis), 0};
}

/// Arranges both axes whichever is asked for, since a cell's width may follow from its height.
void FlexibleGridLayoutGroup::Arrange(int) {
    bool hasCells = Measure();
    for (int axis : {0, 1})
        if (GrowsAlong(axis)) Box().SetLength(axis, ContentLength(axis));
    if (!hasCells) return;
    auto children = Children();
    int count = int(children.size()), inLastRow = count % columns;
    glm::vec2 start{StartOf(0, LengthOf(columns, 0)), StartOf(1, LengthOf(rows, 1))}, step = cellSize + spacing;
    bool centresLastRow = breakVertical && PartOf(align).x == 0.5f;
    for (int i = 0; i < count; ++i) {
        glm::vec2 at = start + step * glm::vec2(i % columns, i / columns);
        if (centresLastRow && i >= count - inLastRow) at.x += step.x * float(columns - inLastRow) / 2;
        for (int axis : {0, 1}) children[std::size_t(i)]->Place(axis, at[axis], cellSize[axis]);
    }
}
