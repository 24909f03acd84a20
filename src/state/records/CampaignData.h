#pragma once

#include "engine/data/Type.h"

/// The campaign: the level played next, and what the world map showed last.
struct LevelData {
    int current = 0;
    int last = 0;
    int last_world = 0;

    SAVED_FIELDS(LevelData, current, last, last_world)
};

/// The same for the hard levels.
struct HardMode {
    int maxWorld = 0;
    int maxSection = 0;
    int currentWorld = 0;
    int lastViewed = 0;
    bool active = false;
    bool popupShown = false;

    SAVED_FIELDS(HardMode, maxWorld, maxSection, currentWorld, lastViewed, active, popupShown)
};
