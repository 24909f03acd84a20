/*
 * Checks the order in which Initializer runs the stages of the start, and what it reports on
 * success, failure and cancelling. Stages that last a set number of frames write to one shared
 * list when they begin and end, and the handlers for completion and errors write to the same list.
 * A test adds stages, starts, runs frames and compares the list with the expected sequence.
 */
#include "app/Initializer.h"

#include "core/loading/LoadingProgressBar.h"
#include "core/pools/SOContext.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

// Outlives a single test, so the fixture empties it before each one.
std::vector<std::string> heard;

/// A stage of the game's start that lasts for `frames`. If `fails` is set, it ends with an error.
struct Stage : InitializationService {
    std::string name;
    int frames;
    bool parallel, waits, fails;
    // The words in `how` are searched for, so several can be given at once, as in "beside fails".
    Stage(std::string name, int frames, std::string how = "")
        : name(name),
          frames(frames),
          parallel(how.find("beside") != how.npos),
          waits(how.find("waits") != how.npos),
          fails(how.find("fails") != how.npos) {}
    std::string Title() const override { return name; }
    // An empty name lets a test see that such a stage is left out of the loading times.
    std::string StageName() const override { return name == "nameless" ? "" : name; }
    bool WaitAllAsync() const override { return waits; }
    bool CanParallel() const override { return parallel; }
    Routine Init(InitializationSharedData&, Process onProcess) override {
        heard.push_back(name);
        for (int i = 0; i < frames; ++i) {
            // Reports 0 first and stops short of 1: with two frames, 0 and then 0.5. A stage of 0
            // frames reports nothing and ends without waiting.
            onProcess("", float(i) / float(frames));
            co_await NextFrame();
        }
        if (fails) throw Error("broken");
        // Reached only on a normal end, so a missing entry with a slash means that the stage
        // failed or was cut off.
        heard.push_back("/" + name);
    }
};

struct Bar : LoadingProgressBar {
    // Kept as it was given, without limiting it to 1.
    float value = 0;
    float Value() const override { return value; }
    void SetValue(float newValue) override { value = newValue; }
};

struct InitializerTest : testing::Test {
    TestEngine test;
    SOContext& context = SOContext::Make("Loading");
    Initializer start{context, std::make_shared<InitializationSharedData>()};
    InitializerTest() {
        heard.clear();
        start.OnComplete.Subscribe([] { heard.push_back("complete"); });
        start.OnError.Subscribe([](const std::string& text) { heard.push_back(text); });
    }
    void Add(std::string name, int frames, std::string how = "") {
        start.Add(std::make_shared<Stage>(name, frames, how));
    }
};

}  // namespace

TEST_F(InitializerTest, RunsStagesInOrderAndSomeBesideThem) {
    Add("a", 5, "beside");
    Add("b", 1);
    Add("nameless", 1);
    Add("c", 0, "waits");
    start.Start();
    test.Frames(10);
    // The first stage needs 5 frames and runs on beside the next two. The one that waits starts
    // after it has ended, though it takes no frames itself.
    EXPECT_THAT(heard, ElementsAre("a", "b", "/b", "nameless", "/nameless", "/a", "c", "/c", "complete"));
    std::vector<std::string> timed;
    for (auto& [name, time] : start.StageLoadingTimes) timed.push_back(name);
    // In the order in which they ended, not in which they were added.
    EXPECT_THAT(timed, ElementsAre("b", "a", "c"));
}

TEST_F(InitializerTest, AFailureStopsWhatComesAfter) {
    Add("a", 6, "beside fails");
    Add("b", 4);
    Add("c", 1, "waits");
    start.Start();
    test.Frames(10);
    // The waiting stage doesn't begin after the failure, and completion isn't announced. Listeners
    // get a general text, while the cause goes to the log with the stage's name.
    EXPECT_THAT(heard, ElementsAre("a", "b", "/b", "Error: Failed init a service"));
    EXPECT_THAT(test.TakeErrors(), ElementsAre("a: broken"));
}

TEST_F(InitializerTest, ReportsNothingWhenItIsCancelled) {
    Add("a", 5);
    start.Start();
    test.Frames(2);
    // Two of the five frames have passed, so the stage is cut off midway.
    context.Dispose();
    test.Frames(10);
    EXPECT_THAT(heard, ElementsAre("a"));
}

TEST_F(InitializerTest, TheBarFollowsTheStages) {
    auto& bar = Object::Make("bar").Add<Bar>();
    start.WithProgressBar(&bar);
    for (int i = 0; i < 15; ++i) Add("fast", 0);
    Add("slow", 2);
    start.Start();
    // The fifteen fast stages take no frames, so Start gets as far as the slow one's first report,
    // which is 0.
    EXPECT_FLOAT_EQ(bar.value, 1);
    test.Frames();
    // Half of the slow stage adds 0.5 / 17; the divisor is one more than the sixteen stages.
    EXPECT_FLOAT_EQ(bar.value, 17.5f / 17) << "the bar itself shows no more than full";
}
