#pragma once

#include <string>

#include "engine/draw/vector/Filler.h"
#include "engine/draw/vector/Pen.h"

namespace pugi {
class xml_node;
}

/// Shapes that lie on each other, read once and painted in any size.
struct Drawing {
    struct Shape {
        Path path;
        glm::mat3x2 place{1, 0, 0, 1, 0, 0};
        Ink fill, stroke;
        Filler::Rule rule = Filler::Rule::NonZero;
        Pen pen;
    };
    /// The shapes from `first` up to `end`, which an outermost tag with an `id` holds.
    struct Group {
        std::string id, box;  ///< its `data-box`, as it is written
        std::ptrdiff_t first, end;
    };
    std::vector<Shape> shapes;
    std::vector<Group> groups;

    /// Paths, basic shapes, groups, strokes, and gradients in `userSpaceOnUse`. Throws an Error that names what else it
    /// meets: text, `use`, clips, masks, filters and patterns aren't drawn. A group's opacity goes to each of its
    /// shapes.
    static Drawing FromSvg(const pugi::xml_node& svg);
    /// In the place of what the dots showed.
    void Paint(const glm::mat3x2& toPixels, const Dots& onto) const;
};
