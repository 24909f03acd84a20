#pragma once

#include <vector>

#include "engine/ui/controls/ScrollView.h"
#include "ui/widgets/layouts/ChildInsertController.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"

/// With `count` children or more, the grid has this alignment.
struct AlignmentBreakpoint {
    int count = 0;
    Align alignment = Align::TopLeft;
    FIELDS(AlignmentBreakpoint, count, alignment)
};

/// Aligns a grid by the number of its children, so that a few cards are centred and many begin at an edge; then it
/// scrolls to that edge.
class FlexibleGridAlignment : public Component {
public:
    void CheckBreakpoints(int nextChildCount);

    void OnCreate() override;
    void OnStart() override { CheckBreakpoints(int(Owner().Children().size())); }

private:
    std::vector<AlignmentBreakpoint> breakpoints;
    Ref<FlexibleGridLayoutGroup> grid;
    Ref<ChildInsertController> childInsertController;
    Align defaultAlignment = Align::TopLeft;
    Ref<ScrollView> rect;
    int currentBreakpointIndex = -2;  // the breakpoint in use; -1: `defaultAlignment`; -2: not set yet

public:
    FIELDS(FlexibleGridAlignment, breakpoints, grid, childInsertController, defaultAlignment, rect)
};
