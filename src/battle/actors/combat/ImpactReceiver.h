#pragma once

#include "engine/world/Component.h"
#include "engine/world/Placement.h"

class CharacterController;
class Combat;
class RigidBody;

/// Lets a fighter be pushed: it slides away and comes to rest. The dead stay where they are.
class ImpactReceiver : public Component {
public:
    float mass = 3;
    void AddImpact(glm::vec3 direction, float force);

    void OnStart() override;
    void OnFrame() override;

private:
    /// A body that isn't steered by others is pushed by the physics; all else is moved here.
    bool IsPushedByPhysics() const;

    Ref<Combat> combat;
    Ref<CharacterController> controller;
    Ref<RigidBody> body;
    glm::vec3 impact{0};

public:
    FIELDS(ImpactReceiver, mass)
};
