#pragma once

#include "engine/ui/layout/Layout.h"

/// Arranges children in cells of the same size, row by row from the top.
///
///     GridLayout: {cell: [300, 360], spacing: 20, columns: 3}
class GridLayout : public Layout {
public:
    glm::vec2 cell{100}, spacing{0};
    int columns = 0, rows = 0;  ///< if both are 0, there are as many columns as fit into the width
    /// Whether a last row that isn't full is placed by `align`, and not below the first cells.
    bool alignsLastRow = false;

    SizeHint SizeHintFor(int axis) override;
    void Arrange(int axis) override;

    FIELDS_WITH_BASE(GridLayout, Layout, cell, spacing, columns, rows, alignsLastRow)

private:
    int ColumnsFor(int count) const;
    float LengthOf(int cells, int axis) const;
};
