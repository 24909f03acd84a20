#pragma once

#include "engine/physics/Mover.h"
#include "engine/world/Object.h"

/// Falls, is knocked back, slides along what is solid and comes to rest. It stays upright and pushes nobody. Its first
/// solid collider is what gets stopped.
class RigidBody : public Component, public Mover {
public:
    bool kinematic = false;  ///< moved by others only: through everything, and without a speed of its own
    bool gravity = true;
    float mass = 1;
    glm::vec3 velocity{0};

    void AddImpulse(glm::vec3 impulse) { velocity += impulse / mass; }

    Object& Body() const override { return Owner(); }
    bool IsStopped() const override { return !kinematic; }
    void Disturb() override { resting = false; }
    void OnCreate() override;
    void OnMove() override { resting = false; }
    void OnPhysicsStep() override;

    FIELDS(RigidBody, kinematic, gravity, mass)

private:
    void Step();
    bool resting = false;
};
