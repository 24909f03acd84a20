#include "battle/actors/combat/ImpactReceiver.h"

#include "battle/actors/combat/Combat.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/RigidBody.h"

void ImpactReceiver::OnStart() {
    combat = Owner().Find<Combat>();
    controller = Owner().Find<CharacterController>();
    body = Owner().Find<RigidBody>();
}

ImpactMode ImpactReceiver::GetImpactMode() const {
    if (controller) return ImpactMode::Character;
    return body && !body->kinematic ? ImpactMode::Rigidbody : ImpactMode::Transform;
}

void ImpactReceiver::AddImpact(glm::vec3 direction, float force) {
    if (!combat || combat->isDie) return;
    glm::vec3 push = Flat(Normalized(direction)) * force;
    if (GetImpactMode() != ImpactMode::Rigidbody) return void(impact += push / mass);
    // The rigid body moves by itself. If the push were also added to `impact`, OnFrame would apply it a second time.
    body->mass = mass * 3;
    body->AddImpulse(push);
}

/// A push goes on when the fighter is stunned meanwhile, although his body then is one that moves by itself.
void ImpactReceiver::OnFrame() {
    if (!combat || combat->isDie || impact == glm::vec3(0)) return;
    float passed = Engine::Time().Delta();
    if (glm::length(impact) > 0.2f) {
        if (!controller)
            Owner().SetPosition(Owner().Position() + Normalized(impact) * std::min(glm::length(impact) * passed, 0.8f));
        else if (controller->IsWorking())
            controller->Move(impact * passed);
    }
    impact = glm::mix(impact, glm::vec3(0), std::min(5 * passed, 1.f));
}
