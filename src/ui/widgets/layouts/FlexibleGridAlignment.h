#pragma once

#include <vector>

#include "engine/ui/controls/ScrollView.h"
#include "ui/widgets/layouts/ChildInsertController.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"

/// From so many children on, they stand there.
struct AlignmentBreakpoint {
    int count = 0;
    Align alignment = Align::TopLeft;
    FIELDS(AlignmentBreakpoint, count, alignment)
};

/// Lets a few cards stand in the middle and many begin at an edge, and scrolls to that edge.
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
    int currentBreakpointIndex = -2;  // -1 is the default

public:
    FIELDS(FlexibleGridAlignment, breakpoints, grid, childInsertController, defaultAlignment, rect)
};
