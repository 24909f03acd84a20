#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

/// Moves its object through the arena. Walls stop it or make it slide along them, and it never climbs over anything.
/// Other characters and shots collide with its capsule.
class CharacterController : public CapsuleCollider, public Mover {
public:
    /// Moves the character at once. Has no effect while the component is disabled.
    void Move(glm::vec3 way);

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return true; }

    FIELDS_WITH_BASE(CharacterController, CapsuleCollider)
};
