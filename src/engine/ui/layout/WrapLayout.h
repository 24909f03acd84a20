#pragma once

#include "engine/ui/layout/Layout.h"

/// Arranges children of different sizes in lines, like the words of a text.
class WrapLayout : public Layout {
public:
    glm::vec2 spacing{0};

    SizeHint SizeHintFor(int axis) override;
    void Arrange(int axis) override;

    FIELDS_WITH_BASE(WrapLayout, Layout, spacing)

private:
    struct Line {
        std::vector<Rectangle*> children;
        glm::vec2 size{0};
    };
    std::vector<Line> Lines() const;
    float HeightOf(const std::vector<Line>&) const;
};
