#include "engine/ui/layout/LinearLayout.h"

#include <algorithm>

Wish LinearLayout::ChildWish(Rectangle& child, int axis) const {
    Wish wish = WishOf(child, axis);
    if (axis ? expandHeight : expandWidth) wish.grow = std::max(wish.grow, 1.f);
    return wish;
}

Wish LinearLayout::WishFor(int axis) {
    Wish all;
    auto children = Children();
    for (auto* child : children) {
        Wish wish = ChildWish(*child, axis);
        if (axis == along)
            all = {all.min + wish.min, all.preferred + wish.preferred, all.grow + wish.grow};
        else
            all = {std::max(all.min, wish.min), std::max(all.preferred, wish.preferred), std::max(all.grow, wish.grow)};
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
        Wish wish = ChildWish(*child, axis);
        float length =
            std::clamp(Inside(axis), wish.min, std::max(wish.min, wish.grow > 0 ? Inside(axis) : wish.preferred));
        child->Place(axis, StartOf(axis, length), length);
    }
}

void LinearLayout::ArrangeAlong(const std::vector<Rectangle*>& children) {
    Wish all = WishFor(along);
    float left = Length(along) - all.preferred, room = all.preferred - all.min;
    float shrink = left < 0 && room > 0 ? std::min(-left / room, 1.f) : 0;
    float perGrow = left > 0 && all.grow > 0 ? left / all.grow : 0;
    float start = perGrow > 0 || left < 0 ? padding.Before(along) : StartOf(along, all.preferred - padding.Sum(along));
    for (auto* child : children) {
        Wish wish = ChildWish(*child, along);
        float length = wish.preferred - shrink * (wish.preferred - wish.min) + perGrow * wish.grow;
        child->Place(along, start, length);
        start += length + spacing;
    }
}
