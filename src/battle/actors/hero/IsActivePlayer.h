#pragma once

#include "battle/actors/hero/PlayerMovement.h"
#include "engine/world/Object.h"

/// Whether the object is the hero whom the player controls.
inline bool IsActivePlayer(const Object& object) {
    return object.Find<PlayerMovement>();
}
