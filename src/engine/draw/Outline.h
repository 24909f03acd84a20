#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/draw/Rect.h"

/// The corners of a convex shape, in their order. Functions that create one take a `scale`, the pixels in a unit: the
/// larger a curve appears, the more corners it gets.
using Outline = std::vector<glm::vec2>;

Outline Ellipse(glm::vec2 centre, glm::vec2 radii, float scale = 1);
Outline RoundedRect(const Rect&, float radius, float scale = 1);
/// The outline of two circles and everything between them, as needed for a ball, a capsule or a cone.
Outline Hull(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB, float scale = 1);
