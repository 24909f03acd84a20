/*
 * Checks that a subscribed action runs once per frame and stops after its handle is disposed:
 * three frames count, the fourth does not.
 */
#include "core/device/ApplicationLifecycle.h"

#include "engine/world/Object.h"
#include "support/TestEngine.h"

TEST(ApplicationLifecycle, RunsAnActionInEveryFrameUntilItIsDisposed) {
    TestEngine test;
    int frames = 0;
    auto handle = Object::Make("Utility").Add<ApplicationLifecycle>().SubscribeUpdate([&] { ++frames; });
    test.Frames(3);
    handle->Dispose();
    test.Frames();
    EXPECT_EQ(frames, 3);
}
