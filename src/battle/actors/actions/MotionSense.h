#pragma once

#include <cstdint>
#include <glm/vec3.hpp>

class Object;

/// How fast a target moves, as its watcher sees it.
class MotionSense {
public:
    /// To be called in each frame in which the watcher looks at the target. What it saw of another target, or before a
    /// longer pause, no longer counts: then the target seems to stand at first.
    void Watch(const Object& target);

    glm::vec3 Velocity() const { return velocity; }  ///< since the last look
    glm::vec3 Average() const { return average; }    ///< over the last quarter of a second

private:
    std::int64_t watched = 0;
    glm::vec3 seen{0}, velocity{0}, average{0};
    double seenAt = -1;
};
