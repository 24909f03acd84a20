/*
 * Derives the velocity of a target from its positions at two looks, and blends it into a running
 * average.
 */
#include "battle/actors/actions/MotionSense.h"

#include <utility>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"

void MotionSense::Watch(const Object& target) {
    constexpr float memory = 0.25f;  // in seconds
    const double now = Engine::Time().Game();
    const float passed = float(now - std::exchange(seenAt, now));
    const glm::vec3 way = target.Position() - std::exchange(seen, target.Position());
    if (std::exchange(watched, target.Id()) != target.Id() || passed > memory) {
        // The last position belongs to another target or is too old, so the distance from it says
        // nothing about speed.
        velocity = average = glm::vec3(0);
    } else if (passed > 0) {
        velocity = way / passed;
        // After 0.05 seconds, the new velocity counts for 0.05 / 0.25 = 20 percent. The test above
        // keeps this share at 1 or less.
        average = glm::mix(average, velocity, passed / memory);
    }
}
