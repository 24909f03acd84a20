#pragma once

#include <glm/glm.hpp>

/// A rectangle that isn't rotated: its corner with the smallest coordinates, and its size.
struct Rect {
    glm::vec2 at{0}, size{0};

    glm::vec2 End() const { return at + size; }
    glm::vec2 Centre() const { return at + size * 0.5f; }
    bool IsEmpty() const { return size.x <= 0 || size.y <= 0; }
    bool Contains(glm::vec2 point) const {
        return glm::all(glm::greaterThanEqual(point, at)) && glm::all(glm::lessThan(point, End()));
    }
    Rect Grown(float by) const { return {at - by, size + 2 * by}; }
    /// Returns the area that is in both rectangles; empty if they don't overlap.
    Rect Common(const Rect& other) const {
        glm::vec2 from = glm::max(at, other.at);
        return {from, glm::max(glm::min(End(), other.End()) - from, glm::vec2(0))};
    }
    bool operator==(const Rect&) const = default;
};
