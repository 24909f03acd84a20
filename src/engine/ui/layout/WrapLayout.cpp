#include "engine/ui/layout/WrapLayout.h"

#include <algorithm>

std::vector<WrapLayout::Line> WrapLayout::Lines() const {
    std::vector<Line> lines;
    for (auto* child : Children()) {
        glm::vec2 size{WishOf(*child, 0).preferred, WishOf(*child, 1).preferred};
        if (lines.empty() || lines.back().size.x + spacing.x + size.x > Inside(0) + 0.01f) {
            lines.push_back({{child}, size});
        } else {
            auto& line = lines.back();
            line.children.push_back(child);
            line.size = {line.size.x + spacing.x + size.x, std::max(line.size.y, size.y)};
        }
    }
    return lines;
}

float WrapLayout::HeightOf(const std::vector<Line>& lines) const {
    float height = lines.empty() ? 0 : spacing.y * float(lines.size() - 1);
    for (auto& line : lines) height += line.size.y;
    return height;
}

Wish WrapLayout::WishFor(int axis) {
    if (axis) {
        float height = padding.Sum(1) + HeightOf(Lines());
        return {height, height, 0};
    }
    Wish wish;
    for (auto* child : Children()) {
        float width = WishOf(*child, 0).preferred;
        wish = {std::max(wish.min, width), wish.preferred + (wish.preferred > 0 ? spacing.x : 0) + width, 0};
    }
    return {wish.min + padding.Sum(0), wish.preferred + padding.Sum(0), 0};
}

void WrapLayout::Arrange(int axis) {
    auto lines = Lines();
    float top = StartOf(1, HeightOf(lines));
    for (auto& line : lines) {
        float start = axis ? top : StartOf(0, line.size.x);
        for (auto* child : line.children) {
            float length = WishOf(*child, axis).preferred;
            child->Place(axis, axis ? start + (line.size.y - length) / 2 : start, length);
            if (!axis) start += length + spacing.x;
        }
        top += line.size.y + spacing.y;
    }
}
