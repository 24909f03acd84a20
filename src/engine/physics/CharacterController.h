#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

/// Walks its object through the arena, along walls and over nothing. Other characters and shots meet it as a capsule.
class CharacterController : public CapsuleCollider, public Mover {
public:
    /// At once. Does nothing while it is switched off.
    void Move(glm::vec3 way);

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return true; }

    FIELDS_WITH_BASE(CharacterController, CapsuleCollider)
};
