#pragma once

#include "engine/world/Object.h"

struct PlayerDirectionEventData;

/// A marker before the hero's feet while a finger steers him: the longer the drag, the further out.
class PlayerMovementIndicator : public Component {
public:
    void OnStart() override;

private:
    void Show(const PlayerDirectionEventData&);

    Ref<Object> marker;
    float maxRadius = 1;
    float movementFactor = 0.02f;  // of that radius, for each pixel

public:
    FIELDS(PlayerMovementIndicator, marker, maxRadius, movementFactor)
};

/// Its object is turned the same way in the world, however its parent turns.
class WorldOrientationKeeper : public Component {
public:
    void OnLateFrame() override { Owner().SetRotation(FromAngles(orientation)); }

private:
    glm::vec3 orientation{0};

public:
    FIELDS(WorldOrientationKeeper, orientation)
};
