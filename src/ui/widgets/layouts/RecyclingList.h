#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "engine/world/Template.h"

/// A list of any length that only has as many row objects as are visible: a row that leaves at one end is used again at
/// the other.
///
///     RecyclingList: {scroll: List, cell: GearRow, rowHeight: 200}
class RecyclingList : public Component {
public:
    /// The data source: how many rows there are, and a function that fills the row of an index.
    std::function<int()> GetItemCount;
    std::function<void(Object& cell, int index)> SetCell;

    /// Fills all rows anew before the next frame is drawn.
    void ReloadData();
    ScrollView& View() const { return *scroll; }

    void OnLateFrame() override;

private:
    Ref<ScrollView> scroll;
    std::shared_ptr<Template> cell;
    float rowHeight = 100, padding = 0;

    std::vector<Ref<Object>> cells;
    std::vector<int> shown;  // the index of the row that each cell shows; -1 if it shows none
    int count = 0;

public:
    FIELDS(RecyclingList, scroll, cell, rowHeight, padding)
};
