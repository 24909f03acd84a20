#pragma once

#include "engine/physics/Mover.h"
#include "engine/world/Object.h"

/// A body that falls, is knocked back, slides along what is solid and comes to rest. It stays upright and pushes
/// nobody. Only its first solid collider is stopped by others.
class RigidBody : public Component, public Mover {
public:
    bool kinematic = false;  ///< only moved by other code: through everything, and without a speed of its own
    bool gravity = true;
    float mass = 1;
    glm::vec3 velocity{0};

    void AddImpulse(glm::vec3 impulse) { velocity += impulse / mass; }

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return !kinematic; }
    void Wake() override { resting = false; }
    void OnCreate() override;
    void OnMove() override { resting = false; }
    void OnPhysicsStep() override;

    FIELDS(RigidBody, kinematic, gravity, mass)

private:
    void Step();
    bool resting = false;
};
