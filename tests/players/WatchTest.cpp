/*
 * Brings a running game into forbidden states one by one and checks that the watch names each. A
 * script command runs the check, so its findings arrive as failures of the script.
 */
#include "players/Watch.h"

#include "core/GameSceneManager.h"
#include "core/time/Standstill.h"
#include "game/HomeGame.h"
#include "state/records/PlayerState.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

using WatchTest = HomeGame;

TEST_F(WatchTest, FindsStatesThatMustNeverOccur) {
    Watch watch;
    Script::Add("check", [&](Script& script, auto&) { watch.Check(script); });
    // Returns the text of the failure, or "nothing failed".
    auto finding = [&] { return FailureOf([&] { Play("check"); }); };
    EXPECT_EQ(finding(), "nothing failed");
    EXPECT_TRUE(IsAtHome());

    CustomStandaloneInputModule::Current().SetRecieverList({nullptr});
    EXPECT_FALSE(IsAtHome());
    EXPECT_THAT(finding(), testing::HasSubstr("input is blocked"));
    CustomStandaloneInputModule::Current().SetRecieverList({});

    Play("open TwoFights\nwait 0.5");
    std::optional<Standstill> standstill(std::in_place);
    EXPECT_THAT(finding(), testing::HasSubstr("stands still"));
    standstill.reset();

    Runtime::PlayerState().resources->keys = -1;
    EXPECT_THAT(finding(), testing::HasSubstr("-1 keys"));

    // The keys are still negative, so this error must be reported in spite of them.
    Log::Error("a fault");
    EXPECT_THAT(finding(), testing::HasSubstr("a fault"));
    // Otherwise the intended error would fail the test.
    test->TakeErrors();
}
