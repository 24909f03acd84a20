#pragma once

#include "engine/ui/layout/Layout.h"

/// Cells of one size, row after row from the top.
///
///     GridLayout: {cell: [300, 360], spacing: 20, columns: 3}
class GridLayout : public Layout {
public:
    glm::vec2 cell{100}, spacing{0};
    int columns = 0, rows = 0;  ///< with neither, as many columns as the width holds

    SizeHint SizeHintFor(int axis) override;
    void Arrange(int axis) override;

    FIELDS_WITH_BASE(GridLayout, Layout, cell, spacing, columns, rows)

private:
    int ColumnsFor(int count) const;
    float LengthOf(int cells, int axis) const;
};
