#include <gtest/gtest.h>

#include "meta/rewards/KillWhileGranting.h"

// The benchmark kills the game 200 times.
TEST(KilledWhileGranting, EachClaimAndChestIsWhollyThereOrNotAtAll) {
    EXPECT_EQ(KillWhileGranting(3), "");
}
