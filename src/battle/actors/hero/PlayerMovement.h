#pragma once

#include "battle/actors/hero/Player.h"

class CharacterController;

/// Moves the hero where the player steers, and turns him in that direction.
class PlayerMovement : public Component, public Player::IOnPlayerSerringsSync {
public:
    bool allowMove = true;
    RuntimeFloatVariable speed{IFloatVariable::RoundModeType::None};
    Signal<> AfterRotate;

    glm::vec3 Move() const { return move; }            ///< velocity in this frame
    glm::vec3 Direction() const { return direction; }  ///< where the player steers; zero while the hero stands
    void Turn(glm::quat rotation);
    void StopMoving() { allowMove = false; }
    void AllowMoving() { allowMove = true; }

    void OnSyncSettings(PlayerSettingsSync&) override;
    void OnStart() override;
    void OnFrame() override;

private:
    glm::vec3 WalkingVelocity() const;
    float FallingVelocity() const;

    Ref<CharacterController> controller;
    glm::vec3 direction{0}, move{0};
    float gravity = 9.8f;

public:
    FIELDS(PlayerMovement, gravity)
};
