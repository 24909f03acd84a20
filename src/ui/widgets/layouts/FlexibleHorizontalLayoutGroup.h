#pragma once

#include "engine/ui/layout/LinearLayout.h"

/// Marks a child of a FlexibleHorizontalLayoutGroup that keeps its preferred size. No scene of the game uses it.
class FixedWidthHeightLayoutMarker : public Component {
public:
    bool fixedWidth = false, fixedHeight = false;
    FIELDS(FixedWidthHeightLayoutMarker, fixedWidth, fixedHeight)
};

/// A row whose children all get the same width, except the fixed ones. Put the fixed ones first: the others share the
/// width that is left when they are placed.
class FlexibleHorizontalLayoutGroup : public RowLayout {
public:
    FlexibleHorizontalLayoutGroup() { expandWidth = expandHeight = true; }

    void SetSpacing(float value) { Change(spacing, value); }
    void SetChildForceExpandWidth(bool value) { Change(expandWidth, value); }
    void SetChildForceExpandHeight(bool value) { Change(expandHeight, value); }

    void Arrange(int axis) override { axis ? ArrangeHeights() : ArrangeWidths(); }

    FIELDS_WITH_BASE(FlexibleHorizontalLayoutGroup, RowLayout)

private:
    template <class T>
    void Change(T& field, T value) {
        if (std::exchange(field, value) != value) Refresh();
    }
    void ArrangeWidths();
    void ArrangeHeights();
};
