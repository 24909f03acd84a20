/*
 * Gives the base class references to its own four numbers, so the shared progress code works
 * without touching the player state.
 */
#include "battle/level/modes/LevelSettingsTest.h"

#include "core/Runtime.h"
#include "core/SceneChanger.h"

LevelSettingsTest::LevelSettingsTest(const Settings& settings)
    : LevelSettings(
          settings, {},
          [this] {
              return LevelProgress{current, lastViewed, lastWorld, maxSection};
          },
          [] {}) {}

Task<std::shared_ptr<SceneLoading>> LevelSettingsTest::PlayLevel(const std::string& levelName, const LevelInfo&) {
    return SceneChanger::Instance()->ChangeToBattleMap(levelName, {});
}
