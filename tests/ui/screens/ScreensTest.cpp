/*
 * Checks how energy comes back and is spent, and what the screens around a battle let the player
 * choose. Buttons are found by object name and clicked directly, and frames or seconds are then
 * played so that scenes can open and close. Choices from the end screens pile up in one vector
 * during a test, so later checks list the earlier choices too. Energy, gems and the balance
 * settings are the game's shared state, which the tests set before they act.
 */
#include <algorithm>

#include "battle/level/LevelGame.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "engine/base/Time.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "meta/energy/EnergyRestore.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/levelend/YouBeat.h"

using testing::ElementsAre;
using enum AfterLevelCompleteAction;

namespace {

struct ScreensTest : LevelGame {
    // Returns the first match in the order of the scenes, so a name that occurs in several open
    // scenes gives the one in the earliest of them. A missing name throws instead of returning
    // null, which lets Tap and Words use the result unchecked.
    static Object& Find(std::string_view name) {
        for (auto& scene : Engine::Scenes().All())
            for (auto* root : scene->Roots())
                if (auto* found = root->name == name ? root : root->FindDeep(name)) return *found;
        throw Error("nothing here is called " + std::string(name));
    }
    static void Tap(std::string_view name) { Find(name).Find<Button>()->Click(); }
    static std::string Words(std::string_view name) { return Find(name).FindInChildren<Text>()->Plain(); }
    static bool IsOpen(std::string_view scene) { return Engine::Scenes().Find(scene); }
    static float& Clock() { return Engine::Time().scale; }

    /// Opens the screen at the end of a battle. What the player chooses there is added to `choices`.
    void End(const LevelCompleteData& data) {
        GameSceneManager::ShowLevelCompletePopup(data, [this](auto choice) { choices.push_back(choice); });
        test.Frames();
    }
    std::vector<AfterLevelCompleteAction> choices;

    // Bound once the LevelGame base has been constructed. They refer to the game's own variables,
    // so setting them changes what the screens see.
    FloatVariable& energy = *Runtime::ResourceSettings().energy;
    FloatVariable& gems = *Runtime::ResourceSettings().gems;
};

}  // namespace

TEST_F(ScreensTest, EnergyComesBackWithTime) {
    auto& balance = Runtime::GameSettings().data;
    balance.energyMax = 20;
    constexpr std::int64_t minute = 60'000, now = 1'700'000'000'000;
    struct Case {
        int count;
        float before, after;
        const char* countdown;
    };
    // In each case 16 minutes have passed. From 10, one unit per step gives 13 with 4 minutes
    // left, which fits steps of 5 minutes: three whole ones and 1 minute over. Five per step would
    // lift 18 to 33, but the maximum of 20 caps it. A balance of 25, already above the maximum, is
    // not cut down, and a full one has no countdown.
    for (auto& [count, before, after, countdown] :
         std::initializer_list<Case>{{1, 17, 20, ""}, {1, 10, 13, "04:00"}, {5, 18, 20, ""}, {1, 25, 25, ""}}) {
        balance.energyRestoreCount = count;
        energy.SetValue(before);
        Runtime::PlayerState().miscData.lastAddEnergyStamp = now - 16 * minute;
        Engine::Time().SetWallClock(now);
        EnergyRestore::Check();
        EXPECT_EQ(energy.Value(), after);
        EXPECT_EQ(EnergyRestore::Countdown(), countdown);
    }
}

TEST_F(ScreensTest, PlayTakesItsPriceOnce) {
    // Restoring starts from this moment, so no energy earned earlier gets into the sums below.
    Runtime::PlayerState().miscData.lastAddEnergyStamp = Engine::Time().WallClock();
    // Less than the price of 5, so Play offers a purchase instead of a battle and leaves the 3
    // untouched.
    energy.SetValue(3);
    Engine::Scenes().LoadNow("Main");
    test.Frames();
    Tap("Play");
    test.Frames();
    EXPECT_TRUE(IsOpen("BuyItem"));
    test.Seconds(0.5);
    Tap("Close");
    test.Seconds(0.5);
    EXPECT_FALSE(IsOpen("BuyItem"));
    EXPECT_EQ(energy.Value(), 3);

    energy.SetValue(12);
    Tap("Play");
    // The second tap comes before any frame has run and must not pay again: 12 - 5 = 7.
    Tap("Play");
    EXPECT_EQ(energy.Value(), 7);
}

TEST_F(ScreensTest, ABattleThatCannotOpenCostsNothing) {
    // Renames the first level in the settings the game itself reads, so that Play looks for a
    // scene that doesn't exist.
    const_cast<LevelInfo&>(Runtime::LevelSettingsProvider().Current().Levels()[0]).name = "nowhere";
    Runtime::PlayerState().miscData.lastAddEnergyStamp = Engine::Time().WallClock();
    energy.SetValue(12);
    Engine::Scenes().LoadNow("Main");
    test.Frames();
    Tap("Play");
    test.Seconds(1);
    EXPECT_THAT(test.TakeErrors(), ElementsAre(testing::HasSubstr("nowhere")));
    EXPECT_EQ(energy.Value(), 12);
    // The price goes at the moment of the tap, as 7 shows here. The 12 above therefore means that
    // the failed opening gave it back.
    Tap("Play");
    EXPECT_EQ(energy.Value(), 7);
}

TEST_F(ScreensTest, AFallenHeroIsRevivedForGemsOrNot) {
    const int price = Runtime::GameSettings().data.revivePrice;
    gems.SetValue(10);
    End({.isAllowRevive = true, .isGemReviveAllowed = true});
    EXPECT_EQ(Clock(), 0);
    EXPECT_EQ(Words("Cost"), std::to_string(price));
    Tap("Take");  // has no effect, because the player has too few gems
    test.Frames();
    ASSERT_TRUE(IsOpen("BuyItem"));
    // Looks only below BuyItem, because the revive screen is open as well and Find takes the first
    // match in any scene.
    Find("BuyItem").FindDeep("Close")->Find<Button>()->Click();
    test.Seconds(0.4);
    EXPECT_TRUE(choices.empty());
    gems.SetValue(float(price));
    Tap("Take");  // has no effect so soon after the last tap
    test.Seconds(0.6);
    EXPECT_TRUE(choices.empty());
    Tap("Take");
    Tap("Take");
    test.Seconds(0.5);
    EXPECT_THAT(choices, ElementsAre(revive));
    EXPECT_EQ(gems.Value(), price);  // the popup doesn't take the gems; its caller does that
    EXPECT_FALSE(IsOpen("Revive"));
    EXPECT_EQ(Clock(), 1);

    // Without a single gem, a free revive still goes through at the first tap.
    gems.SetValue(0);
    End({.isAllowRevive = true, .isGemReviveAllowed = true, .isFreeRevive = true});
    EXPECT_EQ(Words("Cost"), "Free");
    Tap("Take");
    test.Seconds(0.5);
    EXPECT_THAT(choices, ElementsAre(revive, revive));

    // Nobody taps this time. The countdown shows 5 after 0.2 seconds and 1 after 4.7; by 5.6 it
    // has run out and chosen skipRevive by itself.
    End({.isAllowRevive = true, .isGemReviveAllowed = true});
    test.Seconds(0.2);
    EXPECT_EQ(Words("Seconds"), "5");
    test.Seconds(4.5);
    EXPECT_EQ(Words("Seconds"), "1");
    test.Seconds(0.9);
    EXPECT_THAT(choices, ElementsAre(revive, revive, skipRevive));
}

TEST_F(ScreensTest, TheEndOfABattleCountsWhatItGave) {
    // The win decides which screen opens, even though a revive is allowed too.
    End({.isWin = true, .coins = 150, .keys = 2, .isAllowRevive = true, .currentChapter = 1, .stageReached = 10});
    EXPECT_TRUE(IsOpen("LevelSuccess"));
    Tap("Anywhere");  // has no effect, because the reward isn't shown yet
    test.Seconds(4);
    EXPECT_TRUE(choices.empty());
    EXPECT_EQ(Words("Title"), "Victory!");
    EXPECT_EQ(Words("CoinsTile"), "150");
    EXPECT_EQ(Words("KeysTile"), "2");
    Tap("Anywhere");
    // A second tap must not collect twice, so the list below has one entry.
    Tap("Anywhere");
    EXPECT_THAT(choices, ElementsAre(collect));
}

TEST_F(ScreensTest, WhoeverComesFarBeatsMany) {
    // No progress still gives 1, and a chapter far past the last one gives no more than 99.
    EXPECT_EQ(YouBeatCalculator::CurrentBeatPercent(0, 0), 1);
    EXPECT_EQ(YouBeatCalculator::CurrentBeatPercent(1, 10), 25);  // the first of four worlds is won
    EXPECT_EQ(YouBeatCalculator::CurrentBeatPercent(99, 50), 99);
}
