#pragma once

#include <glm/glm.hpp>

#include "engine/draw/Pixels.h"

/// Two balls and everything between them, for example a capsule or a cone, as the viewer sees it. x and y are pixels of
/// the picture; z points towards the viewer.
class Solid {
public:
    Solid(glm::vec3 a, float radiusA, glm::vec3 b, float radiusB);

    Rect Bounds() const { return edge.Bounds(); }
    /// The distance of a point of the picture from the outline; negative inside.
    float Distance(glm::vec2 point) const { return edge.Distance(point); }

    struct Hit {
        float depth;       ///< greater means nearer to the viewer
        glm::vec3 normal;  ///< direction of the surface; z points towards the viewer
    };
    /// Returns the surface at a point of the picture. If the point is outside, the nearest point of the outline is
    /// used.
    Hit At(glm::vec2 point) const;

private:
    float SquaredHeight(float part, float slope, float start) const;
    float Nearest(float slope, float start) const;

    CapsuleEdge edge;
    glm::vec3 a, along;
    float radiusA, more;  // how much greater the radius at b is than at a
    float square;
};
