#pragma once

#include <string>

#include "core/events/ReactiveProperty.h"

/// How far the hero has come in the current battle, and what its level is called.
class LevelProgressModel {
public:
    LevelProgressModel() { UpdateLevelTitle(); }

    ReactiveProperty<float> CurrentLevelProgress;    ///< how many of the sections lie behind him, from 0 to 1
    ReactiveProperty<std::string> CurrentLevelName;  ///< "Forest1"

    void OnMapLoaded();
    void OnSectionChanged() { UpdateLevelProgress(); }
    void OnSectionClean() { UpdateLevelProgress(); }

    /// The level's number among the levels of its world that follow each other, from 1; empty when the mode doesn't
    /// have the level.
    static std::string LevelInWorld();

private:
    void UpdateLevelTitle();
    void UpdateLevelProgress();

    int totalSectionsCount = 0;
};
