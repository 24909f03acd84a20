/*
 * Expects that five kills in the midst of saving lose nothing.
 */
#include <gtest/gtest.h>

#include "state/KillWhileSaving.h"

TEST(Saving, SurvivesBeingKilledAtAnyMoment) {
    EXPECT_EQ(KillWhileSaving(5), "");
}
