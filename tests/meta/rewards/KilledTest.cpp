#include <gtest/gtest.h>

#include "meta/rewards/KillWhileGranting.h"

// bench/ kills it 200 times.
TEST(KilledWhileGranting, EachClaimAndChestIsWhollyThereOrNotAtAll) {
    EXPECT_EQ(KillWhileGranting(3), "");
}
