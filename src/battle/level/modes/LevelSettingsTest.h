#pragma once

#include "battle/level/modes/LevelSettings.h"

/// The game mode when a developer opens a battle's scene directly. It has no levels, and saves nothing.
class LevelSettingsTest : public LevelSettings {
public:
    explicit LevelSettingsTest(const Settings&);

    void SetCurrentLevelIndex(int index) override { current = index; }
    void SetLastViewedLevelIndex(int index) override { lastViewed = index; }
    int CurrentMaxSection(int, int) const override { return 0; }
    void LevelComplete() override {}

    using LevelSettings::PlayLevel;
    /// Opens only the scene, and ignores the level.
    Task<std::shared_ptr<SceneLoading>> PlayLevel(const std::string& levelName, const LevelInfo&) override;

private:
    int current = 0, lastViewed = 0, lastWorld = 0, maxSection = 0;
};
