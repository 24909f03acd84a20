/*
 * Checks timers, waits and actions handed over from other threads, all driven by the frames of a
 * test engine. Timers with a real-time delay are counted in milliseconds, those with game time in
 * seconds. Nearly all tests give the scheduler actions that add a word to the shared list done,
 * let frames pass and compare the list, so it shows both what ran and in which order.
 */
#include "core/time/Scheduler.h"

#include <thread>

#include "core/time/TimeUtils.h"
#include "engine/base/Time.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

struct SchedulerTest : testing::Test {
    TestEngine test{EngineOptions{.wallClock = 1'000'000}};
    std::vector<std::string> done;
    std::function<void()> Do(std::string what) {
        return [this, what] { done.push_back(what); };
    }
};

}  // namespace

TEST_F(SchedulerTest, RunsDueTimersNewestFirstAndNeverInsideTheCall) {
    // A moment already past runs at once and gives no handle, while a delay of 0 still waits for
    // the next frame.
    EXPECT_FALSE(Scheduler::At(double(TimeUtils::Now()) - 1, Do("past")));
    EXPECT_THAT(done, ElementsAre("past"));
    Scheduler::AfterRealtime(0, Do("old"));
    Scheduler::AfterRealtime(0, [this] {
        done.push_back("new");
        Scheduler::AfterRealtime(0, Do("next frame"));
    });
    Scheduler::OnEveryFrame(Do("every"));
    Scheduler::AfterRealtime(500, Do("half a second"));
    EXPECT_EQ(done.size(), 1u);
    test.Frames(2);
    // In the first frame the newer timer runs before the older and both before "every"; the timer
    // added meanwhile waits for the second frame.
    EXPECT_THAT(done, ElementsAre("past", "new", "old", "every", "next frame", "every"));
    done.clear();
    test.Seconds(0.5);
    // Looks for one entry among many, as "every" is added in each frame too.
    EXPECT_THAT(done, testing::Contains("half a second").Times(1));
}

TEST_F(SchedulerTest, OtherThreadsHandTheirActionsToTheMainThread) {
    // Brings up the scheduler on the main thread before another thread turns to it.
    Scheduler::Instance();
    std::thread::id ranOn;
    std::thread([&] { Scheduler::ToMonoContext([&] { ranOn = std::this_thread::get_id(); }); }).join();
    // A default id belongs to no thread, so this shows that nothing has run, although the other
    // thread has ended.
    EXPECT_EQ(ranOn, std::thread::id());
    test.Frames();
    EXPECT_EQ(ranOn, std::this_thread::get_id());
    Scheduler::ToMonoContext(Do("too late"));
    // Drops the actions still waiting from other threads.
    Scheduler::Dispose();
    test.Frames();
    EXPECT_THAT(done, ElementsAre());
}

TEST_F(SchedulerTest, AClockThatIsSetBackHoldsNoTimerUp) {
    Scheduler::AfterRealtime(500, Do("half a second"));
    // Sets the clock back by 990 seconds. A timer that waited for a wall clock time would be that
    // much late, but this one still fires between 0.4 and 0.6 seconds.
    Engine::Time().SetWallClock(10'000);
    test.Seconds(0.4);
    EXPECT_THAT(done, ElementsAre());
    test.Seconds(0.2);
    EXPECT_THAT(done, ElementsAre("half a second"));
}

TEST_F(SchedulerTest, ATimerMayCancelAnotherOrFail) {
    auto victim = Scheduler::AfterRealtime(0, Do("cancelled"));
    Scheduler::AfterRealtime(0, Do("older"));
    // Being the newest, this timer runs first, so it can cancel the first one in time. Its error
    // is logged once and neither stops the older timer nor makes it run again.
    Scheduler::AfterRealtime(0, [&] {
        victim->Dispose();
        throw Error("broken");
    });
    test.Frames(3);
    EXPECT_THAT(done, ElementsAre("older"));
    EXPECT_THAT(test.TakeErrors(), ElementsAre("a timer failed: broken"));
}

TEST_F(SchedulerTest, WaitsForFramesSecondsAndConditions) {
    bool ready = false;
    // Zero frames means at once, inside the call.
    Scheduler::AfterFrame(Do("now"), 0);
    EXPECT_THAT(done, ElementsAre("now"));
    // Game time stands still from here, so of the two waits of 0.1 seconds just the unscaled one
    // can end.
    Engine::Time().scale = 0;
    Scheduler::AfterFrame(Do("two frames"), 2);
    Scheduler::AfterGameTime(Do("game time"), 0.1f);
    Scheduler::AfterGameTime(Do("real time"), 0.1f, /*unscaled=*/true);
    Scheduler::WaitUntil(Do("ready"), [&] { return ready; });
    // Cancelled before the condition holds, so it must not appear with "ready".
    Scheduler::WaitUntil(Do("stopped"), [&] { return ready; })->Dispose();
    test.Frames();
    EXPECT_EQ(done.size(), 1u);
    test.Frames(60);
    ready = true;
    test.Frames();
    EXPECT_THAT(done, ElementsAre("now", "two frames", "real time", "ready"));
    Engine::Time().scale = 1;
    test.Seconds(0.2);
    EXPECT_EQ(done.back(), "game time");
}

TEST_F(SchedulerTest, StartsOverWithoutTimersAndRoutines) {
    Scheduler::AfterRealtime(0, Do("timer"));
    Scheduler::AfterFrame(Do("frame"), 1);
    Scheduler::OnEveryFrame(Do("every"));
    // Timers and waits for frames are gone, but what was added with OnEveryFrame stays.
    Scheduler::Dispose();
    test.Frames();
    EXPECT_THAT(done, ElementsAre("every"));
}
