#pragma once

#include "battle/actors/hero/PlayerMovement.h"
#include "engine/world/Object.h"

/// Whether it is the hero whom the player steers.
inline bool IsActivePlayer(const Object& object) {
    return object.Find<PlayerMovement>();
}
