#pragma once

#include "battle/level/modes/LevelSettings.h"

/// The levels of the hero run event. They belong to the event world that is saved when this object is created or, if
/// that world has no levels, to the highest world.
class LevelSettingsHeroRun : public LevelSettings {
public:
    LevelSettingsHeroRun(const Settings&, std::function<void()> onGoBattle);

    /// The index is neither saved nor checked.
    void SetLastViewedLevelIndex(int index) override { lastViewed = index; }
    /// Selects the next level, if there is one. Only the sections that the player enters count as reached.
    void LevelComplete() override;

private:
    LevelProgress Progress();

    int lastViewed = 0, lastWorld = 0;
};
