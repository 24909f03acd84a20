/*
 * Starts battles that fail in three ways: an unknown scene, a scene without a map, and a listener
 * that throws. Each test takes the logged errors first and then calls ExpectWayHome(), which needs
 * the loading screen to be still up with its message and then waits for the menu. No failure may
 * leave the game in a battle.
 */
#include "battle/level/LevelGame.h"
#include "battle/level/modes/EntryFee.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/loading/LoadingListener.h"
#include "engine/ui/graphics/Text.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// A player in the menu who starts a battle that has no map.
class BrokenBattleTest : public LevelGame {
protected:
    BrokenBattleTest() : LevelGame("- {template: Battle}") {
        Engine::Scenes().LoadNow("Main");
        test.Seconds(0.5);
    }
    /// Expects that the loading screen shows an error, and that the game returns to the menu after that.
    void ExpectWayHome() {
        auto& curtain = *LoadingListener::Instance;
        EXPECT_TRUE(curtain.IsLoadingNow());
        EXPECT_EQ(curtain.Owner().FindDeep("Label")->Find<Text>()->Plain(), "This battle can't be opened.");
        test.Seconds(3);
        EXPECT_FALSE(curtain.IsLoadingNow());
        EXPECT_EQ(Engine::Scenes().Active()->Name(), "Main");
        EXPECT_FALSE(Runtime::InBattleNow());
    }
};

}  // namespace

TEST_F(BrokenBattleTest, WithoutASceneLeavesThePlayerInTheMenu) {
    Runtime::LevelSettingsProvider().Current().PlayLevel("nowhere");
    test.Seconds(0.5);
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("there is no Scene \"nowhere\"")));
    ExpectWayHome();
}

TEST_F(BrokenBattleTest, WithoutAMapLeadsBackToTheMenuWithTheEnergyReturned) {
    auto& energy = *Runtime::ResourceSettings().energy;
    energy.SetValue(3);
    // The fee of 5 is registered, and the failed start pays it back on top of the 3 that are left,
    // which makes 8.
    InsureEntryFee(5);
    Runtime::LevelSettingsProvider().Current().PlayLevel("Map");
    test.Seconds(0.5);
    EXPECT_THAT(test.TakeErrors(), ElementsAre("The battle can't begin: Build maps without editor not supported"));
    ExpectWayHome();
    // A second failure without a new fee must not pay again, or the energy would be 13.
    Runtime::LevelSettingsProvider().Current().PlayLevel("Map");
    test.Seconds(0.5);
    test.TakeErrors();
    EXPECT_EQ(energy.Value(), 8) << "once";
}

TEST_F(BrokenBattleTest, ThatFailsInAListenerLeadsBackToTheMenu) {
    bool hasFailed = false;
    // The listener stands for any code that breaks while the level starts. The exception must be
    // caught and logged, and its text becomes part of the message.
    Runtime::EventService().Battle.LevelLoaded.Subscribe([&] {
        hasFailed = true;
        throw Error("a listener is broken");
    });
    Runtime::LevelSettingsProvider().Current().PlayWorld();
    // Stops as soon as the listener has thrown, while the error is still on the screen. After 120
    // frames it gives up, and the check of the errors fails.
    for (int frames = 0; frames < 120 && !hasFailed; ++frames) test.Frames();
    EXPECT_THAT(test.TakeErrors(), ElementsAre("The battle can't begin: a listener is broken"));
    ExpectWayHome();
}
