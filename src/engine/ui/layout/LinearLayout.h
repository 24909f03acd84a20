#pragma once

#include "engine/ui/layout/Layout.h"

/// Arranges children one after the other. Each gets its preferred size, and free space is divided among those with a
/// share of it. If there is too little space, all shrink towards their smallest size.
class LinearLayout : public Layout {
public:
    float spacing = 0;
    /// In the direction of the layout, the children divide the free space, even if they have no share of it otherwise.
    /// In the other direction, each takes all of the space.
    bool expandWidth = false, expandHeight = false;

    SizeHint SizeHintFor(int axis) override;
    void Arrange(int axis) override;

    FIELDS_WITH_BASE(LinearLayout, Layout, spacing, expandWidth, expandHeight)

protected:
    explicit LinearLayout(int along = 0) : along(along) {}

private:
    SizeHint ChildSizeHint(Rectangle&, int axis) const;
    void ArrangeAlong(const std::vector<Rectangle*>&);
    void ArrangeAcross(const std::vector<Rectangle*>&);
    int along;
};

/// Arranges children from left to right: `RowLayout: {spacing: 20, padding: 30, align: Center, expandHeight: true}`
class RowLayout : public LinearLayout {
public:
    RowLayout() : LinearLayout(0) {}
    FIELDS_WITH_BASE(RowLayout, LinearLayout)
};

/// Arranges children from top to bottom.
class ColumnLayout : public LinearLayout {
public:
    ColumnLayout() : LinearLayout(1) {}
    FIELDS_WITH_BASE(ColumnLayout, LinearLayout)
};
