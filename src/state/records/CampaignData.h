#pragma once

#include "engine/data/Type.h"

/// Progress in the campaign: the next level to play, and what the world map has shown last.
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
