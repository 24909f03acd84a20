#pragma once

#include <array>

#include "engine/draw/models/Solid.h"

/// A box in any rotation, as the viewer sees it. It has the same functions as Solid, so ModelPainter can paint both.
class Block {
public:
    /// The columns of `halves` are the vectors from the middle of the box to the middles of three faces.
    Block(glm::vec3 middle, const glm::mat3& halves);

    Rect Bounds() const { return {glm::vec2(middle) - reach, reach * 2.f}; }
    float Distance(glm::vec2 point) const;
    Solid::Hit At(glm::vec2 point) const;

private:
    glm::vec3 middle;
    glm::mat3 inner;  // converts a point to the box's own coordinates, from -1 to 1
    std::array<glm::vec3, 3> normals;
    std::array<glm::vec2, 3> sides{};  // vectors at right angles to the edges of the outline
    std::array<float, 3> widths{};
    glm::vec2 reach{0};
};
