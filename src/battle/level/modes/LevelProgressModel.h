#pragma once

#include <string>

#include "core/events/ReactiveProperty.h"

/// How far the hero has come in the current battle, and the name of its level.
class LevelProgressModel {
public:
    LevelProgressModel() { UpdateLevelTitle(); }

    /// Part of the sections that the hero has left behind, from 0 to 1.
    ReactiveProperty<float> CurrentLevelProgress;
    ReactiveProperty<std::string> CurrentLevelName;  ///< for example "Forest1"

    void OnMapLoaded();
    void OnSectionChanged() { UpdateLevelProgress(); }
    void OnSectionClean() { UpdateLevelProgress(); }

    /// The number of the level within its world, from 1. Empty when the current game mode doesn't have this level.
    static std::string LevelInWorld();

private:
    void UpdateLevelTitle();
    void UpdateLevelProgress();

    int totalSectionsCount = 0;
};
