#pragma once

#include <string>

#include "engine/draw/vector/Filler.h"
#include "engine/draw/vector/Pen.h"

namespace pugi {
class xml_node;
}

/// A vector drawing: shapes on top of each other, read once and painted in any size.
struct Drawing {
    struct Shape {
        Path path;
        glm::mat3x2 place{1, 0, 0, 1, 0, 0};
        Ink fill, stroke;
        Filler::Rule rule = Filler::Rule::NonZero;
        Pen pen;
    };
    /// The shapes of an outermost tag with an `id`: from `first` up to `end`, without that one.
    struct Group {
        std::string id, box;  ///< its `data-box`, as it is written
        std::ptrdiff_t first, end;
    };
    std::vector<Shape> shapes;
    std::vector<Group> groups;

    /// Reads paths, basic shapes, groups, strokes, and gradients in `userSpaceOnUse`. Throws an Error that names
    /// anything else: text, `use`, clips, masks, filters and patterns aren't drawn. A group's opacity goes to each of
    /// its shapes.
    static Drawing FromSvg(const pugi::xml_node& svg);
    /// Replaces all pixels by the drawing.
    void Paint(const glm::mat3x2& toPixels, const Dots& onto) const;
};
