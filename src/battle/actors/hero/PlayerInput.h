#pragma once

#include "engine/world/Component.h"
#include "engine/world/Placement.h"

/// Where the player steers; published each frame.
struct PlayerDirectionEventData {
    glm::vec2 direction;    ///< pixels from where the finger came down, plus keys
    glm::vec3 direction3d;  ///< the same, on the ground
    glm::vec2 origin;       ///< where the finger came down, in pixels
    bool isTouched;
};

/// Turns fingers and keys into the hero's direction.
class PlayerInput : public Component {
public:
    void OnFrame() override;

private:
    glm::vec2 touchStart{0};
    bool isTouched = false;

public:
    FIELDS(PlayerInput)
};
