#include "battle/actors/hero/PlayerMovement.h"

#include "battle/actors/hero/PlayerInput.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Time.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "settings/schema/GameSettings.h"

void PlayerMovement::OnSyncSettings(PlayerSettingsSync& settings) {
    speed.SyncValue(settings.Speed() * Runtime::GameSettings().data.globalMovementSpeedMultiplicator);
}

void PlayerMovement::OnStart() {
    controller = Owner().Find<CharacterController>();
    Engine::Physics().IgnoreLayers(Owner().layer, Owner().layer);  // allies don't block his way
    disposables += Runtime::EventService().Game.PlayerInputDirectionChanged.Subscribe(
        [this](const PlayerDirectionEventData& input) { direction = Normalized(input.direction3d); });
}

/// The hero walks 1.41 times as fast along the arena as across it. Because of the camera's angle, both look equally
/// fast.
glm::vec3 PlayerMovement::WalkingVelocity() const {
    if (direction == glm::vec3(0)) return direction;
    float angle = glm::degrees(std::acos(glm::clamp(direction.z, -1.f, 1.f)));
    float across = std::min(angle, 180 - angle) / 90;
    return direction * (1 + 0.41f * (1 - across)) * std::max(speed.Value(), 0.f) * 0.8f;
}

/// Above the ground, lets the hero sink to it. Below the ground he falls until UnstuckPlayer brings him back.
float PlayerMovement::FallingVelocity() const {
    if (controller->IsGrounded()) return 0;
    float height = Owner().Position().y, passed = Engine::Time().Delta();
    return height + gravity * passed < 0 && passed > 0 ? height / passed : -gravity;
}

void PlayerMovement::OnFrame() {
    move = glm::vec3(0);
    if (!allowMove || !controller) return;
    move = WalkingVelocity();
    move.y = FallingVelocity();
    if (glm::any(glm::isnan(move))) move = glm::vec3(0);
    controller->Move(move * Engine::Time().Delta());
    if (Flat(move) != glm::vec3(0)) Turn(LookAlong(Flat(move)));
}

void PlayerMovement::Turn(glm::quat rotation) {
    Owner().SetRotation(rotation);
    AfterRotate.Raise();
}
