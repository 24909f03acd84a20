#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"

/// Walks its object through the arena, along walls and over nothing. Other characters and shots meet it as a capsule.
class CharacterController : public CapsuleCollider, public Mover {
public:
    /// Who pushes against something fixed is led round its corner when his way is free so near beside him, along each
    /// axis.
    glm::vec3 cornerReach{0};

    /// At once. Does nothing while it is switched off.
    void Move(glm::vec3 way);

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return true; }

    FIELDS_WITH_BASE(CharacterController, CapsuleCollider, cornerReach)

private:
    glm::vec3 WayRoundCorner(glm::vec3 way, glm::vec3 gone) const;
};
