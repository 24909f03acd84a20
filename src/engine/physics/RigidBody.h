#pragma once

#include "engine/physics/Mover.h"
#include "engine/world/Object.h"

/// A body that falls, can be pushed, slides along walls and comes to rest. It always stays upright and doesn't push
/// other bodies. Only its first solid collider is stopped by other colliders.
class RigidBody : public Component, public Mover {
public:
    bool kinematic = false;  ///< only other code moves the body; nothing stops it, and its velocity is always 0
    float mass = 1;
    glm::vec3 velocity{0};

    void AddImpulse(glm::vec3 impulse) { velocity += impulse / mass; }

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return !kinematic; }
    void Wake() override { resting = false; }
    void OnCreate() override;
    void OnMove() override { resting = false; }
    void OnPhysicsStep() override;

    FIELDS(RigidBody, kinematic)

private:
    void Step();
    bool resting = false;
};
