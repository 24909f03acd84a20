/*
 * Builds the level list from the rows of one event world and selects the next level after a win.
 * The current level and maxSection live in the saved hero run data, the other two numbers in this
 * object.
 */
#include "battle/level/modes/LevelSettingsHeroRun.h"

#include <algorithm>

#include "core/Runtime.h"
#include "settings/schema/Settings.h"
#include "state/records/PlayerState.h"

static std::vector<Level> LevelsOfEventWorld(std::vector<Level> levels, int world) {
    // An empty table is left alone, because max_element would then give no element to read.
    if (!levels.empty() && std::ranges::count(levels, world, &Level::maxWorld) == 0)
        world = std::ranges::max_element(levels, {}, &Level::maxWorld)->maxWorld;
    std::erase_if(levels, [world](const Level& level) { return level.maxWorld != world; });
    return levels;
}

LevelSettingsHeroRun::LevelSettingsHeroRun(const Settings& settings, std::function<void()> onGoBattle)
    : LevelSettings(
          settings, LevelsOfEventWorld(settings.levelsHeroRun, Runtime::PlayerState().heroRunData.eventWorld),
          [this] { return Progress(); }, std::move(onGoBattle)) {}

LevelProgress LevelSettingsHeroRun::Progress() {
    auto& run = Runtime::PlayerState().heroRunData;
    return {run.current, lastViewed, lastWorld, run.maxSection};
}

void LevelSettingsHeroRun::LevelComplete() {
    int won = PlayedLevelIndex();
    // std::ssize is signed, so an empty list gives -1 here instead of a huge number.
    if (won == CurrentLevelIndex() && won >= 0 && won < std::ssize(Levels()) - 1) SetCurrentLevelIndex(won + 1);
}
