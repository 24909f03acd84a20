#include <gtest/gtest.h>

#include "meta/rewards/KillWhileGranting.h"

// This test kills the game only 3 times. The benchmark does that 200 times.
TEST(KilledWhileGranting, EachClaimAndChestIsWhollyThereOrNotAtAll) {
    EXPECT_EQ(KillWhileGranting(3), "");
}
