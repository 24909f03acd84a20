#pragma once

#include "settings/catalogue/Ability.h"

/// The abilities that are new to the player in a world.
struct LevelUnlockAbilitiesSettings {
    int worldIndex = 0;
    std::vector<std::shared_ptr<Ability>> abilities;

    FIELDS(LevelUnlockAbilitiesSettings, worldIndex, abilities)
};
