#pragma once

#include "engine/data/Type.h"

/// Progress in the campaign, as indexes of levels: `current` is the next one to play, `last` the one that the world map
/// has shown last, and `last_world` the furthest that the player has reached.
struct LevelData {
    int current = 0;
    int last = 0;
    int last_world = 0;

    SAVED_FIELDS(LevelData, current, last, last_world)
};

/// Progress in the hard levels.
struct HardMode {
    int maxWorld = 0;
    int maxSection = 0;
    int currentWorld = 0;
    int lastViewed = 0;
    bool active = false;
    bool popupShown = false;

    SAVED_FIELDS(HardMode, maxWorld, maxSection, currentWorld, lastViewed, active, popupShown)
};
