#pragma once

#include <array>

#include "engine/draw/models/Solid.h"

/// A box, turned any way, as the viewer sees it. It answers the same questions as a Solid.
class Block {
public:
    /// The columns lead from its middle to the middles of three of its faces.
    Block(glm::vec3 middle, const glm::mat3& halves);

    Rect Bounds() const { return {glm::vec2(middle) - reach, reach * 2.f}; }
    float Distance(glm::vec2 point) const;
    Solid::Hit At(glm::vec2 point) const;

private:
    glm::vec3 middle;
    glm::mat3 inner;  // to where the box reaches from -1 to 1
    std::array<glm::vec3, 3> normals;
    std::array<glm::vec2, 3> sides{};  // across the edges of its outline
    std::array<float, 3> widths{};
    glm::vec2 reach{0};
};
