#pragma once

#include "battle/level/modes/LevelSettings.h"

/// The levels of the hero run: those of the event world that is saved when it is made, else those of the highest.
class LevelSettingsHeroRun : public LevelSettings {
public:
    LevelSettingsHeroRun(const Settings&, std::function<void()> onGoBattle);

    /// Kept in memory, and may be any.
    void SetLastViewedLevelIndex(int index) override { lastViewed = index; }
    /// On to the next level; the last one stays. Only the sections that he enters count as reached.
    void LevelComplete() override;

private:
    LevelProgress Progress();

    int lastViewed = 0, lastWorld = 0;
};
