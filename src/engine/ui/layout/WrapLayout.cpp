/*
 * Fills lines with children from left to right and stacks the lines. The lines aren't stored but
 * rebuilt from the current width on each call, so heights are right only once the width is set.
 */
#include "engine/ui/layout/WrapLayout.h"

#include <algorithm>

std::vector<WrapLayout::Line> WrapLayout::Lines() const {
    std::vector<Line> lines;
    for (auto* child : Children()) {
        glm::vec2 size{SizeHintOf(*child, 0).preferred, SizeHintOf(*child, 1).preferred};
        // With 170 inside and spacing 10, widths 100 and 50 share a line (160), and 80 more starts
        // a new one. A child that is too wide still gets a line, so no line is empty.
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

SizeHint WrapLayout::SizeHintFor(int axis) {
    if (axis) {
        float height = padding.Sum(1) + HeightOf(Lines());
        return {height, height, 0};
    }
    SizeHint hint;
    for (auto* child : Children()) {
        float width = SizeHintOf(*child, 0).preferred;
        // The minimum is the widest child, the preferred width is all children in one line.
        hint = {std::max(hint.min, width), hint.preferred + (hint.preferred > 0 ? spacing.x : 0) + width, 0};
    }
    return {hint.min + padding.Sum(0), hint.preferred + padding.Sum(0), 0};
}

void WrapLayout::Arrange(int axis) {
    auto lines = Lines();
    float top = StartOf(1, HeightOf(lines));
    for (auto& line : lines) {
        float start = axis ? top : StartOf(0, line.size.x);
        for (auto* child : line.children) {
            float length = SizeHintOf(*child, axis).preferred;
            // Lower children are centred in their line: 20 in a line of 40 starts 10 further down.
            child->Place(axis, axis ? start + (line.size.y - length) / 2 : start, length);
            if (!axis) start += length + spacing.x;
        }
        top += line.size.y + spacing.y;
    }
}
