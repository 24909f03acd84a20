#pragma once

#include "engine/data/Forms.h"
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
    float movementFactor = 0.02f;  // part of `maxRadius` for each pixel of the drag

public:
    FIELDS(PlayerMovementIndicator, marker, maxRadius, movementFactor)
};

/// Keeps the rotation of its object in the world, however its parent turns. No scene of the game uses it.
class WorldOrientationKeeper : public Component {
public:
    void OnLateFrame() override { Owner().SetRotation(FromAngles(orientation)); }

private:
    glm::vec3 orientation{0};

public:
    FIELDS(WorldOrientationKeeper, orientation)
};
