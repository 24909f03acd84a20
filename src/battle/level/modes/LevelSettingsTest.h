#pragma once

#include "battle/level/modes/LevelSettings.h"

/// The mode of a battle scene that is opened by hand. It has no levels, and what it is told stays in memory.
class LevelSettingsTest : public LevelSettings {
public:
    explicit LevelSettingsTest(const Settings&);

    void SetCurrentLevelIndex(int index) override { current = index; }
    void SetLastViewedLevelIndex(int index) override { lastViewed = index; }
    int CurrentMaxSection(int, int) const override { return 0; }
    void LevelComplete() override {}

    using LevelSettings::PlayLevel;
    /// Just the scene: the level is dropped.
    Task<std::shared_ptr<SceneLoading>> PlayLevel(const std::string& levelName, const LevelInfo&) override;

private:
    int current = 0, lastViewed = 0, lastWorld = 0, maxSection = 0;
};
