#pragma once

#include <glm/glm.hpp>

#include "engine/world/Component.h"

class CharacterController;
class Combat;
class RigidBody;

/// What a push moves: the fighter's CharacterController, its RigidBody unless that is kinematic, or else its object.
enum class ImpactMode { Character, Transform, Rigidbody };

/// Lets a fighter be pushed: it slides away and comes to rest. Dead fighters aren't moved.
class ImpactReceiver : public Component {
public:
    float mass = 3;
    void AddImpact(glm::vec3 direction, float force);
    ImpactMode GetImpactMode() const;

    void OnStart() override;
    void OnFrame() override;

private:
    Ref<Combat> combat;
    Ref<CharacterController> controller;
    Ref<RigidBody> body;
    glm::vec3 impact{0};

public:
    FIELDS(ImpactReceiver, mass)
};
