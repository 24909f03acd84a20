/*
 * Shows a long list with a small pool of cells. ReloadData sets the content's length and marks all
 * cells as outdated; OnLateFrame then finds the rows in sight and fills just the cells whose row
 * has changed. Both callbacks have to be set before ReloadData is called.
 */
#include "ui/widgets/layouts/RecyclingList.h"

#include <algorithm>
#include <cmath>

#include "ui/widgets/layouts/PopulateItems.h"

void RecyclingList::ReloadData() {
    count = GetItemCount();
    scroll->content->SetLength(1, 2 * padding + float(count) * rowHeight);
    std::ranges::fill(shown, -1);
}

void RecyclingList::OnLateFrame() {
    // One row more than fits, since a scrolled list cuts rows at both ends: a viewport of 500 with
    // rows of 200 needs 3 + 1 cells.
    int inSight = std::min(count, int(std::ceil(scroll->viewport->Size().y / rowHeight)) + 1);
    if (inSight > int(cells.size())) {
        PopulateItems(std::size_t(inSight), *cell, cells, scroll->content->Owner());
        // A new pool size changes which cell a row belongs to, so every cell has to be filled
        // again.
        shown.assign(cells.size(), -1);
    }
    int pool = int(cells.size());
    int first = std::clamp(int((scroll->content->Position().y - padding) / rowHeight), 0, std::max(count - pool, 0));
    for (int index = first; index < first + pool; ++index) {
        // A row keeps its cell while it is in sight. With 4 cells, scrolling from rows 0-3 to 1-4
        // refills only cell 0, for row 4.
        auto place = std::size_t(index % pool);
        auto& row = *cells[place];
        row.SetActive(index < count);
        if (index >= count || std::exchange(shown[place], index) == index) continue;
        Rectangle::On(row).SetPosition({0, -padding - float(index) * rowHeight});
        SetCell(row, index);
    }
}
