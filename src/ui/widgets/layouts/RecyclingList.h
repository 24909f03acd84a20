#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "engine/world/Template.h"

/// A list of any length from as many rows as are in sight: one that leaves at the top comes back below.
///
///     RecyclingList: {scroll: List, cell: GearRow, rowHeight: 200}
class RecyclingList : public Component {
public:
    /// Its data source: how many rows there are, and what the one of an index shows.
    std::function<int()> GetItemCount;
    std::function<void(Object& cell, int index)> SetCell;

    /// All rows are filled anew before the next picture.
    void ReloadData();
    ScrollView& View() const { return *scroll; }

    void OnLateFrame() override;

private:
    Ref<ScrollView> scroll;
    std::shared_ptr<Template> cell;
    float rowHeight = 100, padding = 0;

    std::vector<Ref<Object>> cells;
    std::vector<int> shown;  // each cell's index; -1: none
    int count = 0;

public:
    FIELDS(RecyclingList, scroll, cell, rowHeight, padding)
};
