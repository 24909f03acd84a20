#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <optional>
#include <string>

class Object;
class Random;

/// Something that a finger would meet, and that listens to it.
struct Target {
    std::string path;
    glm::vec2 place;  ///< from 0 to 1, across the screen and up it
};

/// One of those that can be reached now, each as likely as its appeal; never one whose appeal is 0.
std::optional<Target> PickTarget(Random&, const std::function<float(const Object&)>& appeal);
