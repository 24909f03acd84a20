#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

/// Moves its object through the arena: along walls, and never up over anything. For other characters and shots it is a
/// capsule.
class CharacterController : public CapsuleCollider, public Mover {
public:
    /// How far aside, along each axis, there may be a free way for a character that pushes against a corner. It is then
    /// led around the corner. Zero: it just stops.
    glm::vec3 cornerReach{0};

    /// Moves at once; does nothing while it is disabled.
    void Move(glm::vec3 way);

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return true; }

    FIELDS_WITH_BASE(CharacterController, CapsuleCollider, cornerReach)

private:
    glm::vec3 WayRoundCorner(glm::vec3 way, glm::vec3 gone) const;
};
