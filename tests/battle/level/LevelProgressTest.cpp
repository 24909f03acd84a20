/*
 * Checks the name that the progress model gives to a level: levels[2] joins the world of
 * levels[1], so it is expected as the second there, and before any play the name is empty.
 */
#include "battle/level/LevelGame.h"
#include "battle/level/modes/LevelProgressModel.h"
#include "battle/level/modes/LevelSettingsProvider.h"

TEST_F(LevelGame, ALevelIsNumberedWithinItsWorld) {
    auto& levels = Runtime::GameSettings().data.levels;
    levels[2].world = levels[1].world;
    levels[2].name = "Map";
    Runtime::LevelSettingsProvider() = LevelSettingsProvider({std::shared_ptr<void>(), &Runtime::GameSettings()});
    EXPECT_EQ(LevelProgressModel::LevelInWorld(), "") << "none is played yet";
    Engine::Scenes().LoadNow("Main");
    Runtime::LevelSettingsProvider().Current().PlayLevel("Map");
    EXPECT_EQ(LevelProgressModel().CurrentLevelName.Value(), "Winter2");
}
