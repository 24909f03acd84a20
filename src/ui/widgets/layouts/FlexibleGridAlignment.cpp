/*
 * Picks an alignment by the number of children, and touches the grid and the scroll position only
 * when that choice changes.
 */
#include "ui/widgets/layouts/FlexibleGridAlignment.h"

void FlexibleGridAlignment::OnCreate() {
    if (!childInsertController) return;
    disposables += childInsertController->OnChildCountChange.Subscribe([this](int count) { CheckBreakpoints(count); });
}

void FlexibleGridAlignment::CheckBreakpoints(int nextChildCount) {
    // The search runs from the back, so the breakpoints must be sorted by rising count: with
    // counts 1, 4 and 9, six children give index 1.
    int index = int(breakpoints.size()) - 1;
    while (index >= 0 && breakpoints[std::size_t(index)].count > nextChildCount) --index;
    if (std::exchange(currentBreakpointIndex, index) == index) return;
    grid->align = index < 0 ? defaultAlignment : breakpoints[std::size_t(index)].alignment;
    grid->Refresh();
    if (!rect) return;
    glm::vec2 edge = PartOf(grid->align), scrolled = rect->Normalized();
    // An axis that is centred (0.5) has no edge to go to and keeps its scroll position.
    for (int axis : {0, 1})
        if (edge[axis] != 0.5f) scrolled[axis] = edge[axis];
    rect->SetNormalized(scrolled);
}
