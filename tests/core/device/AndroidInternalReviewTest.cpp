/*
 * Runs the review request against a fake store and checks the callback's answer together with the
 * last log line. The fake is handed over through a replaceable factory, and each of its two steps
 * can be made to fail a frame later.
 */
#include "core/device/AndroidInternalReview.h"

#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {
/// A store that refuses one of the two steps.
struct Store : IReviewManager {
    std::string refused;
    explicit Store(std::string refused) : refused(std::move(refused)) {}
    // The name is taken by value because the coroutine goes on after its caller has returned.
    Task<> Step(std::string name) {
        co_await NextFrame();
        if (name == refused) throw Error("NotNow");
    }
    Task<> RequestReviewFlow() override { return Step("request"); }
    Task<> LaunchReviewFlow() override { return Step("launch"); }
};
}  // namespace

TEST(AndroidInternalReview, TellsWhetherTheStoreHasAsked) {
    TestEngine test;
    std::vector<std::string> log;
    Log::SetListener([&](LogLevel, std::string_view line) { log.emplace_back(line); });
    auto review = [&] {
        log.clear();
        // Stays empty if the callback is never called, which differs from an answer of false.
        std::optional<bool> wasAsked;
        AndroidInternalReview::RequestReviewAndroid([&](bool asked) { wasAsked = asked; });
        test.Frames(4);
        EXPECT_THAT(log, ElementsAre("AndroidInternalReview: Start", testing::_));
        // Cuts at the first colon only, so a message such as "Exception: ..." keeps its own.
        return std::pair(wasAsked, log.back().substr(log.back().find(": ") + 2));
    };
    // Has to come first, while no store factory is set.
    EXPECT_EQ(review(),
              std::pair(std::optional(false), std::string("Exception: this device has no store that could ask")));
    std::string refused;
    // The factory holds the variable by reference, so changing it below decides what the next
    // store refuses.
    AndroidInternalReview::Store() = [&] { return std::make_unique<Store>(refused); };
    EXPECT_EQ(review(), std::pair(std::optional(true), std::string("Success!")));
    refused = "request";
    EXPECT_EQ(review(), std::pair(std::optional(false), std::string("Error, NotNow")));
    refused = "launch";
    EXPECT_EQ(review(), std::pair(std::optional(false), std::string("Error 2, NotNow")));
}
