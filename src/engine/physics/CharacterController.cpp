/*
 * Passes a movement to Mover::Slide() with this component as the collider.
 */
#include "engine/physics/CharacterController.h"

void CharacterController::Move(glm::vec3 way) {
    if (IsWorking()) Slide(*this, way);
}
