#include <gmock/gmock.h>

#include "game/CareerByTaps.h"
#include "online/account/FirebaseAccount.h"
#include "support/TestEngine.h"

TEST(Career, ANewPlayerMeetsEveryScreenByTapsAlone) {
    CareerByTaps career;
    EXPECT_EQ(FailureOf([&] { career.PlayFile("EveryScreen.txt"); }), "nothing failed");
    EXPECT_THAT(career.errors, testing::IsEmpty());
    EXPECT_NE(FirebaseAccount::userId, "") << "he is signed in";
    // MigrateConfig opens only after the balance has changed, RateUS only when there is a store page for the game.
    EXPECT_THAT(career.ScreensNotMet(), testing::ElementsAre("MigrateConfig", "RateUS"))
        << "a new screen belongs in tests/careers/EveryScreen.txt";
}
