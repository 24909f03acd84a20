#pragma once

#include <glm/glm.hpp>

#include "engine/draw/Pixels.h"

/// Two balls and all between them, such as a capsule or a cone, as the viewer sees them: x and y in pixels of the
/// picture, z towards the eye.
class Solid {
public:
    Solid(glm::vec3 a, float radiusA, glm::vec3 b, float radiusB);

    Rect Bounds() const { return edge.Bounds(); }
    /// A point's distance from its outline, on the picture; negative inside.
    float Distance(glm::vec2 point) const { return edge.Distance(point); }

    struct Hit {
        float depth;       ///< larger is nearer to the eye
        glm::vec3 normal;  ///< z towards the eye
    };
    /// The surface at a point of the picture, or at the nearest point of the outline.
    Hit At(glm::vec2 point) const;

private:
    float SquaredHeight(float part, float slope, float start) const;
    float Nearest(float slope, float start) const;

    CapsuleEdge edge;
    glm::vec3 a, along;
    float radiusA, more;  // by how much the radius grows from a to b
    float square;
};
