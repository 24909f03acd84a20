#pragma once

#include <glm/glm.hpp>

#include "engine/data/Type.h"

/// Vectors are written as lists; one number alone fills them all.
template <>
struct Describe<glm::vec2> {
    static Type Make();
};
template <>
struct Describe<glm::vec3> {
    static Type Make();
};
template <>
struct Describe<glm::vec4> {
    static Type Make();
};
