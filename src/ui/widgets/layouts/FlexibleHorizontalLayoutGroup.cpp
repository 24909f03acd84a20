/*
 * Lays out a row in two separate passes. The widths pass hands fixed children their preferred
 * width and divides the rest equally; the heights pass treats each child on its own.
 */
#include "ui/widgets/layouts/FlexibleHorizontalLayoutGroup.h"

#include <algorithm>

static bool KeepsItsSize(const Rectangle* child) {
    auto* marker = child->Owner().Find<FixedWidthHeightLayoutMarker>();
    return marker && marker->fixedWidth;
}

void FlexibleHorizontalLayoutGroup::ArrangeWidths() {
    auto children = Children();
    auto sharing = float(std::ssize(children) - std::ranges::count_if(children, KeepsItsSize));
    SizeHint all = SizeHintFor(0);
    float left = Length(0);
    // The alignment only matters when no child wants to grow and the row has room to spare;
    // otherwise the row begins at the left padding.
    float start = all.grow == 0 && all.preferred < left ? StartOf(0, all.preferred - padding.Sum(0)) : padding.left;
    for (auto* child : children) {
        // The division is only reached for a sharing child, so `sharing` is at least 1. In a row
        // of 620 with spacing 10, a fixed child of 100 leaves 510, and two others get (510 - 20) /
        // 2 = 245 each.
        float width = KeepsItsSize(child) ? SizeHintOf(*child, 0).preferred : (left - spacing * sharing) / sharing;
        if (KeepsItsSize(child)) left -= width + spacing;
        child->Place(0, start, width);
        start += width + spacing;
    }
}

void FlexibleHorizontalLayoutGroup::ArrangeHeights() {
    for (auto* child : Children()) {
        SizeHint hint = SizeHintOf(*child, 1);
        float most = expandHeight || hint.grow > 0 ? Length(1) : hint.preferred;
        // `std::clamp` needs its bounds in order, hence the inner `max` for a preferred height
        // below the minimum.
        float height = KeepsItsSize(child) ? hint.preferred : std::clamp(Inside(1), hint.min, std::max(hint.min, most));
        child->Place(1, StartOf(1, height), height);
    }
}
