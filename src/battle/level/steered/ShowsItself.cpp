/*
 * Strikes at its own place on the first Steer() and never again.
 */
#include "battle/level/steered/ShowsItself.h"

#include "engine/world/Object.h"

void ShowsItself::Steer(glm::vec3, float) {
    if (!std::exchange(isShown, true)) Strike(Owner().Position());
}
