#pragma once

#include "battle/level/modes/LevelSettings.h"

/// The levels of the hero run: those of the event world that is saved when this object is made or, if that has none,
/// those of the highest world.
class LevelSettingsHeroRun : public LevelSettings {
public:
    LevelSettingsHeroRun(const Settings&, std::function<void()> onGoBattle);

    /// Isn't saved, and isn't checked.
    void SetLastViewedLevelIndex(int index) override { lastViewed = index; }
    /// Goes on to the next level, if there is one. Only the sections that the hero enters count as reached.
    void LevelComplete() override;

private:
    LevelProgress Progress();

    int lastViewed = 0, lastWorld = 0;
};
