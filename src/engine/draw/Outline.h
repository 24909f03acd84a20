#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/draw/Rect.h"

/// The corners of a convex shape, in order around it. `scale` says how many pixels a unit covers: large curves get
/// more corners.
using Outline = std::vector<glm::vec2>;

Outline Ellipse(glm::vec2 centre, glm::vec2 radii, float scale = 1);
Outline RoundedRect(const Rect&, float radius, float scale = 1);
/// The outline around two circles: how a ball, a capsule or a cone looks.
Outline Hull(glm::vec2 a, float radiusA, glm::vec2 b, float radiusB, float scale = 1);
