#include "engine/physics/RigidBody.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

/// How much the ground slows down a sliding body, in units a second each second.
static constexpr float friction = 6;
static constexpr float standsStill = 0.02f;

void RigidBody::OnCreate() {
    for (auto* collider : Owner().FindAllInChildren<Collider>())
        if (collider->IsWorking()) collider->OnEnable();  // now finds this body, which didn't exist when it was enabled
}

void RigidBody::OnPhysicsStep() {
    if (kinematic) {
        velocity = {};
        resting = false;
    } else if (!resting || velocity != glm::vec3(0)) {
        Step();
    }
}

void RigidBody::Step() {
    constexpr float seconds = Physics::stepSeconds;
    velocity += Physics::gravity * seconds;
    if (IsGrounded()) {
        float speed = glm::length(Flat(velocity)), slower = std::max(speed - friction * seconds, 0.f);
        if (speed > 0) velocity *= glm::vec3(slower / speed, 1, slower / speed);
    }
    Collider* solid = nullptr;
    for (auto* collider : Owner().FindAllInChildren<Collider>())
        if (!solid && collider->IsWorking() && !collider->IsTrigger()) solid = collider;
    if (solid)
        velocity = Slide(*solid, velocity * seconds) / seconds;
    else
        Owner().SetPosition(Owner().Position() + velocity * seconds);
    resting = IsGrounded() && glm::length(velocity) < standsStill;
    if (resting) velocity = {};
}
