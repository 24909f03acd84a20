#include <gmock/gmock.h>

#include "game/CareerByTaps.h"
#include "online/account/FirebaseAccount.h"
#include "support/TestEngine.h"

TEST(Career, ANewPlayerMeetsEveryScreenByTapsAlone) {
    CareerByTaps career;
    EXPECT_EQ(FailureOf([&] { career.PlayFile("EveryScreen.txt"); }), "nothing failed");
    EXPECT_THAT(career.errors, testing::IsEmpty());
    EXPECT_NE(FirebaseAccount::userId, "") << "he is signed in";
    // No tap leads to this one: it is for a change of the balance that a player must be told of.
    EXPECT_THAT(career.ScreensNotMet(), testing::ElementsAre("MigrateConfig"))
        << "a new screen belongs in tests/careers/EveryScreen.txt";
}
