/*
 * Checks how the game modes turn raw level settings into progress, without a scene. The fixture
 * builds three campaign levels and two hard ones by hand, and the provider hands out a mode that
 * writes its progress into the shared player state. The tests drive a mode through its index,
 * saved sections and wins, and then read the state to see which record has changed.
 */
#include "battle/level/modes/LevelSettings.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

struct GameModesTest : testing::Test {
    TestEngine test;
    std::shared_ptr<GameSettings> settings = std::make_shared<GameSettings>();
    std::shared_ptr<PlayerState> state = std::make_shared<PlayerState>();
    std::unique_ptr<LevelSettingsProvider> provider;

    GameModesTest() {
        for (std::size_t count : {3, 4, 5}) {
            auto& level = settings->data.levels.emplace_back();
            level.name = "world_" + std::to_string(count);
            level.sections.resize(count);
        }
        // The hard mode gets copies of the first two levels only, with 3 and 4 sections, so the
        // two modes differ in length.
        settings->data.hardLevels = settings->data.levels;
        settings->data.hardLevels.pop_back();
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->gameObjects = std::make_shared<GameObjects>();
        Runtime::CreateServices(constants, settings, state);
        state->level.emplace();
        provider = std::make_unique<LevelSettingsProvider>(settings);
    }
};

}  // namespace

TEST_F(GameModesTest, SectionsAreCountedOverAllLevels) {
    auto& campaign = provider->Current();
    // Each pair is the number of sections before a level and the level's own count: 0 + 3 = 3 and
    // 3 + 4 = 7 are where the next levels begin.
    EXPECT_THAT(campaign.SectionCountByLevel(), ElementsAre(Pair(0, 3), Pair(3, 4), Pair(7, 5)));
    EXPECT_THAT(campaign.MaxSectionReachedInCurrentLevel(), Pair(0, 3));
    campaign.SetCurrentLevelIndex(1);
    campaign.SaveMaxSection(2);
    campaign.SaveMaxSection(1);
    // Section 2 of the level at index 1 is stored as 3 + 2 = 5, counted over all levels. Saving
    // the lower section 1 afterwards doesn't take progress back.
    EXPECT_EQ(state->miscData.maxSection, 5);
    EXPECT_THAT(campaign.MaxSectionReachedInCurrentLevel(), Pair(3, 4));
    EXPECT_EQ(campaign.CurrentMaxSectionIndex(1), 4);
    EXPECT_EQ(campaign.CurrentMaxSection(9, 1), 1);
    // These are the nearest indices outside the valid range 0 to 2. A refused index leaves the
    // current level as it was.
    for (int bad : {-1, 3})
        EXPECT_EQ(FailureOf([&] { campaign.SetCurrentLevelIndex(bad); }),
                  "Invalid level index is set: " + std::to_string(bad));
    EXPECT_EQ(state->level->current, 1);
}

TEST_F(GameModesTest, AWinLeadsToTheNextLevelAndEachModeCountsForItself) {
    auto& campaign = provider->Current();
    campaign.SetCurrentLevelIndex(1);
    campaign.LevelComplete();
    EXPECT_EQ(state->level->current, 2);
    // The win counts all sections up to the end of this level, 3 + 4 = 7.
    EXPECT_EQ(state->miscData.maxSection, 7);
    campaign.LevelComplete();
    // After the last level there is no next one: the index stays at 2 and the section count at 7,
    // while last_world becomes 3.
    EXPECT_EQ(state->level->current, 2);
    EXPECT_EQ(state->level->last_world, 3);
    EXPECT_EQ(state->miscData.maxSection, 7);

    state->hardMode.active = true;
    provider->SetDefaultOrHard();
    EXPECT_THAT(provider->Current().MaxSectionReachedInCurrentLevel(), Pair(1, 3));
    provider->Current().LevelComplete();
    EXPECT_EQ(state->hardMode.currentWorld, 1);
    EXPECT_EQ(state->hardMode.maxSection, 3);
    // The hard mode's win went into its own record, so the campaign still stands at its last
    // level.
    EXPECT_EQ(state->level->current, 2);
}

TEST_F(GameModesTest, ALevelBringsItsExtraBoxes) {
    Level level;
    level.coins = 9.9f;
    // A name is looked up among the loot boxes by name and among the fixed ones by root. Here tin
    // and Gold match one each, and nothing matches neither and is left out without a failure.
    level.additionFromFromLootBox = {"tin", "nothing", "Gold"};
    settings->data.lootBoxes.resize(2);
    settings->data.lootBoxes[1].name = "tin";
    settings->data.fixedLootBoxes.resize(1);
    settings->data.fixedLootBoxes[0].root = "Gold";
    auto info = LevelSettings::GetLevelInfoFromRawSettings(settings->data, level);
    EXPECT_EQ(info.coins, 9);
    EXPECT_EQ(info.additionLootBoxes.size(), 1u);
    EXPECT_EQ(info.additionFixedLootBoxes.size(), 1u);
    EXPECT_EQ(info.GetSectionInfo(0), nullptr);
}

TEST_F(GameModesTest, TheTestingModeTakesAnyIndexAndNeverMovesOn) {
    auto& mode = provider->Get(GameMode::Testing);
    // Only three levels exist, yet 7 is accepted, because this mode doesn't check its index
    // against them.
    mode.SetCurrentLevelIndex(7);
    mode.SetLastViewedLevelIndex(-2);
    mode.SaveMaxSection(3);
    mode.LevelComplete();
    EXPECT_EQ(mode.CurrentLevelIndex(), 7);
    EXPECT_EQ(mode.LastViewedLevelIndex(), -2);
    EXPECT_EQ(mode.MaxSection(), 0);
    EXPECT_EQ(mode.CurrentMaxSection(0, 4), 0);
    EXPECT_EQ(state->level->current, 0);
    EXPECT_EQ(FailureOf([&] { mode.PlayWorld(); }), "there is no level to play");
}
