#include <gmock/gmock.h>

#include "game/CareerByTaps.h"
#include "online/account/FirebaseAccount.h"
#include "support/TestEngine.h"

TEST(Career, ANewPlayerMeetsEveryScreenByTapsAlone) {
    CareerByTaps career;
    EXPECT_EQ(FailureOf([&] { career.PlayFile("EveryScreen.txt"); }), "nothing failed");
    EXPECT_THAT(career.errors, testing::IsEmpty());
    EXPECT_NE(FirebaseAccount::userId, "") << "he is signed in";
    // No tap leads to these: nothing opens the first, and the second needs a price that the largest pack doesn't cover.
    EXPECT_THAT(career.ScreensNotMet(), testing::ElementsAre("MigrateConfig", "ShopPopup"))
        << "a new screen belongs in tests/careers/EveryScreen.txt";
}
