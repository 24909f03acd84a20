/*
 * Checks that taps and keys which change between two calls of Advance are told apart, frame by
 * frame.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

TEST(Input, AQuickTapIsSeenOverTwoFrames) {
    Input input;
    input.Move({0.2f, 0.3f});
    input.Press();
    input.Release();
    // This move comes after the release, so it waits behind it: the pointer stays at the tap until
    // the third Advance.
    input.Move({0.9f, 0.9f});
    input.Advance();
    EXPECT_TRUE(input.WasPressed() && input.IsDown() && !input.WasReleased());
    input.Advance();
    EXPECT_TRUE(input.WasReleased() && !input.IsDown());
    EXPECT_FLOAT_EQ(input.Pointer().x, 0.2f);
    input.Advance();
    EXPECT_FALSE(input.WasReleased());
    EXPECT_FLOAT_EQ(input.Pointer().x, 0.9f);
}

TEST(Input, KeysSteerAndButtonsAnswerOnRelease) {
    Input input;
    input.Hold("A");
    input.Hold("Escape");
    input.Advance();
    EXPECT_FLOAT_EQ(input.Direction().x, -1);
    // A button answers when its key is let go, not while it is held.
    EXPECT_FALSE(input.WasChosen("Pause"));
    input.Let("Escape");
    input.Advance();
    EXPECT_TRUE(input.WasChosen("Pause") && input.IsHeld("A"));
}
