/*
 * Checks small helpers that share no state: weighted choice, column names, lengths and
 * percentages, the text for a remaining time, a check that passes at intervals and the notice that
 * the app was left or came back.
 */
#include "core/tools/Common.h"

#include "core/device/ApplicationLifecycle.h"
#include "core/time/EveryNFrames.h"
#include "core/time/RemainingTimeFormatter.h"
#include "engine/text/Terms.h"
#include "engine/world/Object.h"
#include "engine/world/World.h"
#include "support/PlayersDevice.h"
#include "support/TestEngine.h"

using namespace std::chrono_literals;
using testing::ElementsAre;

TEST(Common, PicksByWeight) {
    TestEngine test;
    const std::vector<float> weights{1, 0, 3}, none;
    auto weight = [](float one) { return one; };
    int counts[3] = {};
    // The choice comes back as a pointer into the list, so subtracting its start gives the index.
    for (int i = 0; i < 4000; ++i) ++counts[RandomElementByWeight(weights, weight) - weights.data()];
    // A weight of 1 out of 4 gives about 1000 of 4000 draws; the spread is some 27, so 150 leaves
    // ample room for chance.
    EXPECT_NEAR(counts[0], 1000, 150);
    EXPECT_EQ(counts[1], 0);
    // An empty list gives null.
    EXPECT_FALSE(RandomElementByWeight(none, weight));
    for (int i = 0; i < 1000; ++i) {
        EXPECT_FALSE(Common::IsRandom(0));
        EXPECT_TRUE(Common::IsRandom(100));
    }
}

TEST(Common, NamesTheColumnsOfASheet) {
    // There is no digit for zero, so AA follows Z: 26 names of one letter and 676 of two make 702
    // the first with three.
    std::pair<int, const char*> cases[] = {{-1, ""}, {0, "A"}, {25, "Z"}, {26, "AA"}, {701, "ZZ"}, {702, "AAA"}};
    for (auto& [number, text] : cases) EXPECT_EQ(Common::numberToAlpha(number, false), text);
    EXPECT_EQ(Common::numberToAlpha(28, true), "ac");
}

TEST(Common, ClampsLengths) {
    // The larger limit comes first. A length of 5 fits between 1 and 10 and stays, while 4 is cut
    // to 2 or stretched to 8.
    EXPECT_EQ(Common::ClampMagnitude({3, 0, 4}, 10, 1), glm::vec3(3, 0, 4));
    EXPECT_EQ(Common::ClampMagnitude({0, 0, 4}, 2, 1), glm::vec3(0, 0, 2));
    EXPECT_EQ(Common::ClampMagnitude({0, 0, 4}, 9, 8), glm::vec3(0, 0, 8));
    // A zero vector has no direction to stretch in, so it stays zero below the minimum too.
    EXPECT_EQ(Common::ClampMagnitude({0, 0, 0}, 9, 8), glm::vec3(0));
    EXPECT_EQ(Common::PercentChange(4, 3), 25);
    EXPECT_EQ(Common::ValueMinusPercent(4, 25), 3);
}

TEST(RemainingTimeFormatter, ShowsTheTwoLargestParts) {
    PlayersDevice device;
    TestEngine test(device.Options().engine);
    Engine::Terms().SetLanguage("English");
    // What is left over is cut, not rounded: 40 seconds vanish and 30 seconds are 0m. A second
    // part of zero isn't shown, so 48 hours are just 2d.
    std::pair<std::chrono::seconds, const char*> cases[] = {
        {29h + 30min, "1d 5h"}, {48h, "2d"}, {3h + 15min + 40s, "3h 15m"},
        {45min, "45m"},         {30s, "0m"}, {23h + 59min, "23h 59m"}};
    for (auto& [left, text] : cases) EXPECT_EQ(RemainingTimeFormatter::Format(left), text);
    Engine::Terms().SetLanguage("German");
    EXPECT_EQ(RemainingTimeFormatter::Format(29h + 30min), "1 T. 5 h");
    // Here the minutes are filled up to two digits.
    EXPECT_EQ(RemainingTimeFormatter::Format(3h + 5min), "3:05 h");
}

TEST(EveryNFrames, PassesAtTheGivenInterval) {
    TestEngine test;
    // Ten passes in 60 frames are one in six, which is 0.1 seconds; five are one in twelve, so the
    // second number caps the interval of 100 at 0.2 seconds.
    EveryNFrames often(0.1f, 0.2f), rarely(100, 0.2f);
    int oftenPassed = 0, rarelyPassed = 0;
    for (int i = 0; i < 60; ++i) {
        oftenPassed += often.Apply();
        rarelyPassed += rarely.Apply();
        test.Frames();
    }
    EXPECT_EQ(oftenPassed, 10);
    EXPECT_EQ(rarelyPassed, 5);
}

TEST(ApplicationLifecycle, TellsEachChangeOnce) {
    TestEngine test;
    std::vector<std::string> heard;
    Object::Make("app").Add<ApplicationLifecycle>().Subscribe(
        [&](bool paused) { heard.push_back(paused ? "paused" : "back"); });
    // Four signals make two reports: losing the focus and being paused count as one leaving, and
    // the way back as one return.
    Engine::World().SetFocused(false);
    Engine::World().SetPaused(true);
    Engine::World().SetPaused(false);
    Engine::World().SetFocused(true);
    EXPECT_THAT(heard, ElementsAre("paused", "back"));
}
