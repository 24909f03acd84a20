#pragma once

#include "engine/base/Signal.h"
#include "engine/data/Forms.h"
#include "engine/world/Object.h"

struct PlayerDirectionEventData;

/// A marker in front of the hero while a finger steers him. The longer the drag, the farther away the marker.
class PlayerMovementIndicator : public Component {
public:
    void OnStart() override;

private:
    void Show(const PlayerDirectionEventData&);

    Ref<Object> marker;
    float maxRadius = 1;
    float movementFactor = 0.02f;  // how far the marker moves per pixel of the drag, as a part of `maxRadius`

public:
    FIELDS(PlayerMovementIndicator, marker, maxRadius, movementFactor)
};

/// Keeps an object's rotation in the world, however its parent turns. No scene of the game uses it.
class WorldOrientationKeeper : public Component {
public:
    void OnLateFrame() override { Owner().SetRotation(FromAngles(orientation)); }

private:
    glm::vec3 orientation{0};

public:
    FIELDS(WorldOrientationKeeper, orientation)
};

/// Tells the views of a hero that he was moved elsewhere at once. Nothing in the game moves him like that.
class Teleport : public Component {
public:
    Signal<> OnTeleport;
    FIELDS(Teleport)
};
