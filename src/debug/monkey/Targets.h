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
    glm::vec2 place;  ///< from 0 to 1, across and up the screen
};

/// A random target among those that can be tapped now, each as likely as its appeal; never one whose appeal is 0.
std::optional<Target> PickTarget(Random&, const std::function<float(const Object&)>& appeal);
