#include "engine/system/Threads.h"

#include "support/TestEngine.h"

TEST(OnThread, ComesBackInTheFrameLoopWithAResultOrAnError) {
    TestEngine test;
    auto here = std::this_thread::get_id();
    auto elsewhere = OnThread([here] { return std::this_thread::get_id() != here; });
    auto failing = OnThread([] { throw Error("no network"); });
    EXPECT_FALSE(elsewhere.IsOver());
    test.Frames();
    EXPECT_TRUE(elsewhere.Result());
    EXPECT_EQ(FailureOf([&] { failing.Result(); }), "no network");
}
