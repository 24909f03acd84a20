#pragma once

#include "engine/ui/layout/Layout.h"

/// Children one after the other. They get what they wish for; what is left over goes to those that grow. When there is
/// too little room, all shrink alike towards their least size.
class LinearLayout : public Layout {
public:
    float spacing = 0;
    bool expandWidth = false, expandHeight = false;  ///< children share the free room; across the line, each fills it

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

///     RowLayout: {spacing: 20, padding: 30, align: Center, expandHeight: true}
class RowLayout : public LinearLayout {
public:
    RowLayout() : LinearLayout(0) {}
    FIELDS_WITH_BASE(RowLayout, LinearLayout)
};

/// Children from the top down.
class ColumnLayout : public LinearLayout {
public:
    ColumnLayout() : LinearLayout(1) {}
    FIELDS_WITH_BASE(ColumnLayout, LinearLayout)
};
