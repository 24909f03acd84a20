#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/draw/vector/Filler.h"
#include "engine/draw/vector/Pen.h"

namespace pugi {
class xml_node;
}

/// A vector drawing: a list of shapes, the lowest first. It is read once and can be painted in any size.
struct Drawing {
    struct Shape {
        Path path;
        glm::mat3x2 place{1, 0, 0, 1, 0, 0};
        // Most shapes of a drawing share their colours and pens, so that these take little memory.
        std::shared_ptr<const Ink> fill, stroke;  ///< nullptr: nothing is painted
        std::shared_ptr<const Pen> pen;           ///< only set if there is a `stroke`
        Filler::Rule rule = Filler::Rule::NonZero;
    };
    /// The shapes inside an outermost tag with an `id`: from `first` up to, but not including, `end`.
    struct Group {
        std::string id, box;  ///< `id` and `data-box` of the tag, as written in the file
        std::ptrdiff_t first, end;
    };
    std::vector<Shape> shapes;
    std::vector<Group> groups;

    /// Reads paths, basic shapes, groups, strokes, and gradients with `userSpaceOnUse`. Throws an Error for everything
    /// else: text, `use`, clips, masks, filters and patterns aren't supported. The opacity of a group is applied to
    /// each of its shapes separately.
    static Drawing FromSvg(const pugi::xml_node& svg);
    /// Returns the shapes of a group, given by its place in `groups`. -1: returns all shapes.
    std::span<const Shape> ShapesOf(int group) const;
    /// Replaces all pixels of `onto` by the drawing, or by only one of its groups.
    void Paint(const glm::mat3x2& toPixels, const Dots& onto, int group = -1) const;
};
