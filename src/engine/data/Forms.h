#pragma once

#include <glm/glm.hpp>

#include "engine/data/Type.h"

/// A vector is written as a list of numbers. A single number stands for a vector in which all are equal.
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
