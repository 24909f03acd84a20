/*
 * Checks how coroutines wait, end and fail: routines that a component runs, tasks that return a
 * value, and the signals that call listeners. Routines and tasks run at once up to their first
 * wait, after which the frames of the TestEngine drive them. The tests count those frames, then
 * look at which steps were reached. What a coroutine needs is passed as a parameter and not
 * captured, because the lambda is a temporary that is gone before the coroutine resumes.
 */
#include "engine/flow/Routine.h"

#include "engine/base/Signal.h"
#include "engine/flow/Task.h"
#include "engine/flow/Tween.h"
#include "engine/world/Object.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Host : Component {};

Host& MakeHost() {
    return Object::Make("host").Add<Host>();
}

// Shows that a coroutine's locals are destroyed even if it never reaches its end. The flag must
// outlive the coroutine.
struct Guard {
    bool& ended;
    ~Guard() { ended = true; }
};

}  // namespace

TEST(Routine, EachWaitCostsAFrameAtLeast) {
    TestEngine test;
    std::vector<int> steps;
    MakeHost().Run([](std::vector<int>& steps) -> Routine {
        steps.push_back(1);
        co_await NextFrame();
        steps.push_back(2);
        co_await Seconds(0);
        steps.push_back(3);
        co_await Until([] { return true; });
        steps.push_back(4);
        co_await EndOfFrame();
        co_await EndOfFrame();
        steps.push_back(5);
    }(steps));
    EXPECT_THAT(steps, ElementsAre(1));
    test.Frames();
    EXPECT_THAT(steps, ElementsAre(1, 2));
    // The second frame ends Seconds(0), the third ends Until, although both conditions held from
    // the start.
    test.Frames(2);
    EXPECT_THAT(steps, ElementsAre(1, 2, 3, 4));
    // The two waits for the end of a frame are both over by the end of this fourth frame.
    test.Frames();
    EXPECT_EQ(steps.size(), 5u);
}

TEST(Routine, EndsWithItsHostAndRunsItsGuards) {
    TestEngine test;
    bool ended = false, wentOn = false;
    auto forever = [](bool& ended) -> Routine {
        Guard guard{ended};
        while (true) co_await NextFrame();
    };
    auto& host = MakeHost();
    auto handle = host.Run(forever(ended));
    MakeHost().Run([](RoutineHandle other, bool& wentOn) -> Routine {
        co_await other;
        wentOn = true;
    }(handle, wentOn));
    // No frame runs after this: switching the object off ends the routine and wakes the one that
    // waits for it within the call.
    host.Owner().SetActive(false);
    EXPECT_TRUE(ended);
    EXPECT_TRUE(wentOn);
    EXPECT_TRUE(host.Run(forever(ended))->IsOver()) << "a switched-off object refuses routines";
}

TEST(Routine, IsNotWokenByWhatEndsWhileItsObjectIsDestroyed) {
    struct Killer : Component {
        Tween tween;
        // Killing a tween normally wakes who waits for it. Here it happens in the midst of
        // Destroy, when the waiting routine belongs to the object that is going away.
        void OnDisable() override { tween.Kill(); }
    };
    TestEngine test;
    auto& killer = Object::Make("host").Add<Killer>();
    float value = 0;
    killer.tween = TweenTo(killer, value, 1, 5);
    bool wentOn = false;
    killer.Run([](Tween tween, bool& wentOn) -> Routine {
        co_await tween;
        wentOn = true;
    }(killer.tween, wentOn));
    killer.Owner().Destroy();
    EXPECT_FALSE(wentOn);
}

TEST(Routine, StopsAtItsNextWaitWhenItDestroysItsHost) {
    TestEngine test;
    std::vector<int> steps;
    auto& host = MakeHost();
    host.Run([](Host& host, std::vector<int>& steps) -> Routine {
        // The routine is still running inside Run when its host goes, so it can't be cut off here
        // and gets as far as its next wait.
        host.Owner().Destroy();
        steps.push_back(1);
        co_await NextFrame();
        steps.push_back(2);
    }(host, steps));
    test.Frames(3);
    EXPECT_THAT(steps, ElementsAre(1));
}

TEST(Routine, FailuresReachTheWaiterAndOnlyTheOutermostIsLogged) {
    TestEngine test;
    auto fail = []() -> Routine {
        co_await NextFrame();
        throw Error("broken");
    };
    std::string caught;
    auto& host = MakeHost();
    host.Run([](Host& host, auto fail, std::string& caught) -> Routine {
        auto handle = host.Run(fail());
        try {
            // Waiting for the handle throws the error again here, which counts as handling it, so
            // it isn't logged.
            co_await handle;
        } catch (const Error& error) {
            caught = error.what();
        }
        // Nothing catches this second failure, so it leaves the outermost routine and is logged
        // once, under the names of object and component.
        co_await fail();
    }(host, fail, caught));
    test.Frames(3);
    EXPECT_EQ(caught, "broken");
    EXPECT_THAT(test.TakeErrors(), ElementsAre("host.a component: broken"));
}

TEST(Task, EndsWithAValueOrAnError) {
    TestEngine test;
    auto later = [](int value) -> Task<int> {
        if (value < 0) throw Error("negative");
        if (value > 0) co_await NextFrame();
        co_return value;
    };
    EXPECT_EQ(later(0).Result(), 0);
    auto sum = [](auto later) -> Task<int> {
        // Both tasks start before either is awaited, so their waits overlap and the sum takes one
        // frame, not two.
        auto a = later(1);
        auto b = later(2);
        int first = co_await a;
        int second = co_await b;
        co_return first + second;
    }(later);
    EXPECT_FALSE(sum.IsOver());
    test.Frames();
    EXPECT_EQ(sum.Result(), 3) << "what waits for a task goes on in the same frame";
    EXPECT_EQ(FailureOf([&] { later(-1).Result(); }), "negative");
    // The result is dropped unread, so the error goes to the log instead of to a caller.
    later(-1);
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("negative"))) << "nobody asked for it";
}

static Task<int> WaitForEver() {
    co_await Seconds(1e9);
    co_return 1;
}
// Takes the task by value, so the waiting coroutine owns the one it waits for.
static Task<> WaitFor(Task<int> other) {
    co_await other;
}

TEST(Task, EndsWithTheEngineAndWhoWaitsForItToo) {
    TestEngine test;
    WaitFor(WaitForEver());  // never ends, but nothing is logged at the end of the test
    test.Frames();
}

TEST(Signal, ListenersMayLeaveJoinAndRaiseDuringTheCall) {
    auto signal = std::make_unique<Signal<int>>();
    std::vector<std::string> heard;
    Handle second;
    signal->Subscribe([&](int depth) {
        heard.push_back("first " + std::to_string(depth));
        // The handle is emptied before Dispose, so the nested Raise(1) doesn't dispose of it
        // again.
        if (second) std::exchange(second, nullptr)->Dispose();
        if (depth == 0) {
            // This listener hears the nested Raise(1) but not the Raise(0) during which it joined,
            // hence a single "late".
            signal->Subscribe([&](int) { heard.push_back("late"); });
            signal->Raise(1);
        }
    });
    second = signal->Subscribe([&](int) { heard.push_back("second"); });
    signal->Raise(0);
    EXPECT_THAT(heard, ElementsAre("first 0", "first 1", "late"));
    // The signal is destroyed inside its own Raise, which must cope with that.
    signal->Subscribe([&](int) { signal.reset(); });
    signal->Raise(2);
}
