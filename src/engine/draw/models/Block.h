#pragma once

#include <array>

#include "engine/draw/models/Solid.h"

/// A box, turned any way, as the viewer sees it. It has the same functions as a Solid.
class Block {
public:
    /// The columns of `halves` lead from its middle to the middles of three of its faces.
    Block(glm::vec3 middle, const glm::mat3& halves);

    Rect Bounds() const { return {glm::vec2(middle) - reach, reach * 2.f}; }
    float Distance(glm::vec2 point) const;
    Solid::Hit At(glm::vec2 point) const;

private:
    glm::vec3 middle;
    glm::mat3 inner;  // turns a point into the box's own coordinates, which go from -1 to 1
    std::array<glm::vec3, 3> normals;
    std::array<glm::vec2, 3> sides{};  // at right angles to the edges of its outline
    std::array<float, 3> widths{};
    glm::vec2 reach{0};
};
