/*
 * Rows and columns share this code, and differ only in the axis along which children follow each
 * other. Along it, hints are added up and the space is divided; across it, the largest hint counts
 * and each child is placed by itself.
 */
#include "engine/ui/layout/LinearLayout.h"

#include <algorithm>

SizeHint LinearLayout::ChildSizeHint(Rectangle& child, int axis) const {
    SizeHint hint = SizeHintOf(child, axis);
    if (axis ? expandHeight : expandWidth) hint.grow = std::max(hint.grow, 1.f);
    return hint;
}

SizeHint LinearLayout::SizeHintFor(int axis) {
    SizeHint all;
    auto children = Children();
    for (auto* child : children) {
        SizeHint hint = ChildSizeHint(*child, axis);
        if (axis == along)
            all = {all.min + hint.min, all.preferred + hint.preferred, all.grow + hint.grow};
        else
            all = {std::max(all.min, hint.min), std::max(all.preferred, hint.preferred), std::max(all.grow, hint.grow)};
    }
    float fixed = padding.Sum(axis);
    if (axis == along && !children.empty()) fixed += spacing * float(children.size() - 1);
    return {all.min + fixed, all.preferred + fixed, all.grow};
}

void LinearLayout::Arrange(int axis) {
    axis == along ? ArrangeAlong(Children()) : ArrangeAcross(Children());
}

void LinearLayout::ArrangeAcross(const std::vector<Rectangle*>& children) {
    int axis = 1 - along;
    for (auto* child : children) {
        SizeHint hint = ChildSizeHint(*child, axis);
        // The inner max keeps the upper limit from falling below the lower one, as std::clamp
        // requires. With preferred 120 and min 50, a child gets 120 of 200, 80 of 80, and 50 of
        // 30.
        float length =
            std::clamp(Inside(axis), hint.min, std::max(hint.min, hint.grow > 0 ? Inside(axis) : hint.preferred));
        child->Place(axis, StartOf(axis, length), length);
    }
}

void LinearLayout::ArrangeAlong(const std::vector<Rectangle*>& children) {
    SizeHint all = SizeHintFor(along);
    float left = Length(along) - all.preferred, room = all.preferred - all.min;
    // If 200 is preferred, 100 is the minimum and 150 is there, shrink is 50 / 100, so each child
    // gives up half of what it can.
    float shrink = left < 0 && room > 0 ? std::min(-left / room, 1.f) : 0;
    float perGrow = left > 0 && all.grow > 0 ? left / all.grow : 0;
    // Alignment matters only if space stays free; children that overflow start at the padding.
    float start = perGrow > 0 || left < 0 ? padding.Before(along) : StartOf(along, all.preferred - padding.Sum(along));
    for (auto* child : children) {
        SizeHint hint = ChildSizeHint(*child, along);
        float length = hint.preferred - shrink * (hint.preferred - hint.min) + perGrow * hint.grow;
        child->Place(along, start, length);
        start += length + spacing;
    }
}
