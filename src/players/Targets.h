#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <optional>
#include <string>

class Object;
class Random;

/// An object that would receive a tap at `place`.
struct Target {
    std::string path;
    glm::vec2 place;  ///< where to tap, in fractions of the screen from its lower left corner
};

/// A random object among those that can be tapped now. Its chance grows with its appeal; 0 rules it out.
std::optional<Target> PickTarget(Random&, const std::function<float(const Object&)>& appeal);
