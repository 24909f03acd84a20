#pragma once

#include "engine/world/Component.h"
#include "engine/world/Placement.h"

/// The direction in which the player steers the hero; published each frame.
struct PlayerDirectionEventData {
    glm::vec2 direction;    ///< drag of the finger since it touched the screen, in pixels, plus the keys
    glm::vec3 direction3d;  ///< `direction` on the ground of the world
    glm::vec2 origin;       ///< where the finger touched the screen, in pixels
    bool isTouched;
};

/// Turns the input of fingers and keys into the hero's direction.
class PlayerInput : public Component {
public:
    void OnFrame() override;

private:
    glm::vec2 touchStart{0};
    bool isTouched = false;

public:
    FIELDS(PlayerInput)
};
