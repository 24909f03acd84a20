#pragma once

#include "engine/ui/layout/Layout.h"

/// A grid that computes its rows, columns and cell size from the number of its children and its own size.
///
///     FlexibleGridLayoutGroup: {fitType: FixedColumns, columns: 5, fitX: true, forceRatio: 1, spacing: 16}
class FlexibleGridLayoutGroup : public Layout {
public:
    enum class FitType { Uniform, Width, Height, FixedRows, FixedColumns };

    FitType fitType = FitType::Uniform;
    int rows = 0, columns = 0;
    glm::vec2 cellSize{0}, spacing{0};
    bool fitX = false, fitY = false;  ///< make the cells fill the grid's width (fitX) or height (fitY)
    float forceRatio = -1;            ///< the width of a cell divided by its height; the grid then grows with its cells
    bool breakVertical = false;       ///< centres a last row that isn't full, if the grid is centred

    SizeHint SizeHintFor(int axis) override;
    void Arrange(int axis) override;
    void OnCreate() override;

    FIELDS_WITH_BASE(FlexibleGridLayoutGroup, Layout, fitType, rows, columns, cellSize, spacing, fitX, fitY, forceRatio,
                     breakVertical)

private:
    bool Measure();
    bool GrowsAlong(int axis) const { return forceRatio > 0 && fitX != fitY && (axis ? fitX : fitY); }
    float LengthOf(int cells, int axis) const;
    float ContentLength(int axis) const;
};
NAMES(FlexibleGridLayoutGroup::FitType, Uniform, Width, Height, FixedRows, FixedColumns)
