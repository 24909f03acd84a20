#include "ui/widgets/layouts/FlexibleHorizontalLayoutGroup.h"

#include <algorithm>

static bool KeepsItsSize(const Rectangle* child) {
    auto* marker = child->Owner().Find<FixedWidthHeightLayoutMarker>();
    return marker && marker->fixedWidth;
}

void FlexibleHorizontalLayoutGroup::ArrangeWidths() {
    auto children = Children();
    auto sharing = float(std::ssize(children) - std::ranges::count_if(children, KeepsItsSize));
    Wish all = WishFor(0);
    float left = Length(0);
    float start = all.grow == 0 && all.preferred < left ? StartOf(0, all.preferred - padding.Sum(0)) : padding.left;
    for (auto* child : children) {
        float width = KeepsItsSize(child) ? WishOf(*child, 0).preferred : (left - spacing * sharing) / sharing;
        if (KeepsItsSize(child)) left -= width + spacing;
        child->Place(0, start, width);
        start += width + spacing;
    }
}

void FlexibleHorizontalLayoutGroup::ArrangeHeights() {
    for (auto* child : Children()) {
        Wish wish = WishOf(*child, 1);
        float most = expandHeight || wish.grow > 0 ? Length(1) : wish.preferred;
        float height = KeepsItsSize(child) ? wish.preferred : std::clamp(Inside(1), wish.min, std::max(wish.min, most));
        child->Place(1, StartOf(1, height), height);
    }
}
