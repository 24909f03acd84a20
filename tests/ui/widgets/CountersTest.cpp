/*
 * Checks how numbers on the screen follow their values: counters, bars, counting texts, stat lines
 * and rows of stars. The fixture connects a counter to a shared variable; a test changes the
 * variable and Watch records the texts frame by frame, so that the steps in between are checked as
 * well as the end. Texts are looked up by name below the canvas.
 */
#include "ui/widgets/KitBench.h"
#include "ui/widgets/cards/RankIndicator.h"
#include "ui/widgets/counters/AnimationPack.h"
#include "ui/widgets/counters/IntRangeProperty.h"
#include "ui/widgets/counters/ProgressBar.h"
#include "ui/widgets/texts/StatModifierText.h"
#include "ui/widgets/texts/TextValueAnimator.h"

using testing::ElementsAre;

namespace {

class CounterTest : public KitBench {
protected:
    template <class T = ResourceSlot>
    T& Counter(std::string_view name, float value) {
        auto& counter = *Put(name).Find<T>();
        // The value is set before the variable is connected, so the counter starts there instead
        // of counting up to it.
        coins->SetValue(value);
        counter.variable = coins;
        test.Frames();
        return counter;
    }
    std::string Shown() { return Says(canvas, "Value"); }
    /// Runs the game for `seconds`. Returns all texts that the counter has shown meanwhile, each only once.
    std::string Watch(double seconds) {
        // Begins with the current text, so a counter that doesn't move gives just that one. Only
        // repeats in a row are dropped: a number may come again on the way back down.
        std::string last = Shown(), all = last;
        // Time is measured in frames, 60 to the second, so 0.5 seconds are 30 looks at the text.
        for (int frame = 0; frame < seconds * 60; ++frame) {
            test.Frames();
            if (Shown() != last) all += " " + (last = Shown());
        }
        return all;
    }
    std::shared_ptr<FloatVariable> coins = std::make_shared<FloatVariable>();
};

}  // namespace

TEST_F(CounterTest, StartsAtItsValueAndCountsOneChangeAfterTheOther) {
    auto& counter = Counter("ResourceSlot", 10.9f);
    coins->SetValue(11.2f);
    // 10.9 is shown as 10, cut and not rounded. A change of 0.3 is too small to start counting.
    EXPECT_EQ(Watch(0.5), "10");
    coins->SetValue(13);
    test.Frames();
    coins->SetValue(11);
    // The second change comes one frame after the first, yet the counter goes all the way to 13
    // before it turns back to 11.
    EXPECT_EQ(Watch(2.5), "10 11 12 13 12 11");

    counter.disableAnimation = true;
    coins->SetValue(500);
    EXPECT_EQ(Watch(0.1), "11 500");
}

TEST_F(CounterTest, ShowsWhatHasLandedWhileGainsFly) {
    auto& counter = Counter("ResourceSlot", 10);
    // From here on the counter holds the given number, although the variable jumps to 110 right
    // away.
    counter.BeginAnimationUpdate(10);
    coins->SetValue(110);
    EXPECT_EQ(Watch(0.3), "10");
    // Part of the gain has landed: 60 appears in one step and the text stays enlarged until the
    // update ends.
    counter.AnimateUpdate(60);
    EXPECT_EQ(Watch(0.4), "10 60");
    EXPECT_FLOAT_EQ(canvas.FindDeep("Value")->Local().scale.x, 1.3f);
    counter.EndAnimationUpdate();
    EXPECT_EQ(Watch(0.1), "60 110");
    EXPECT_EQ(canvas.FindDeep("Value")->Local().scale.x, 1);
}

TEST_F(CounterTest, FollowsItsValueAgainAfterItWasOff) {
    auto& counter = Counter("ResourceSlot", 0);
    // The second pass ends the flight while the counter is off. If that call were lost, the
    // counter would stay held and not follow the value.
    for (bool inFlight : {false, true}) {
        if (inFlight) counter.BeginAnimationUpdate(0);
        coins->SetValue(100);
        test.Seconds(0.1);
        counter.Owner().SetActive(false);
        if (inFlight) counter.EndAnimationUpdate();
        counter.Owner().SetActive(true);
        coins->SetValue(102);
        // It resumes at 100, which it should have reached while it was off, and counts only the
        // new change.
        EXPECT_EQ(Watch(1), "100 101 102");
    }
}

TEST_F(CounterTest, AnEndlessOneShowsNoNumber) {
    auto& counter = Counter("ResourceSlot", 0);
    coins->SetValue(7);
    test.Seconds(0.1);
    counter.infinite = true;
    test.Frames();
    counter.BeginAnimationUpdate(3);
    EXPECT_EQ(Watch(0.5), "∞");
    EXPECT_EQ(In<Text>(canvas, "Value").FontSize(), 64);
    counter.infinite = false;
    // The 3 that was announced meanwhile never appears; the text goes straight to the current
    // value.
    EXPECT_EQ(Watch(0.5), "∞ 7");
}

TEST_F(CounterTest, ABarShinesAtItsGoal) {
    auto& bar = Counter<ProgressBar>("GoalBar", 7);
    // Counted beforehand, to see the temporary copy of the icon come and go again.
    auto parts = bar.Owner().Children().size();
    bar.maxValue = 10;
    test.Frames(3);
    EXPECT_EQ(Shown(), "7/10");
    EXPECT_EQ(In<Slider>(canvas, "Track").Value(), 7);
    bar.onlyMaxValue = true;
    coins->SetValue(10);
    // Reaching the goal plays in stages: first the bare 10 with an empty track, then 10/10 with
    // the shine.
    EXPECT_EQ(Watch(0.15), "7/10 10");
    EXPECT_EQ(In<Slider>(canvas, "Track").Value(), 0);
    EXPECT_EQ(bar.Owner().Children().size(), parts + 1) << "the icon's echo";
    EXPECT_FALSE(In<Shine>(canvas, "Track").IsPlaying());
    EXPECT_EQ(Watch(0.7), "10 10/10");
    EXPECT_TRUE(In<Shine>(canvas, "Track").IsPlaying());
    EXPECT_EQ(bar.Owner().Children().size(), parts);
}

TEST_F(CounterTest, CountingCutsTheValueNotTheDifference) {
    std::vector<int> shown;
    canvas.Find<Canvas>()->Run(AnimationPack::CountTo(
        15, 0, [&](int value) { shown.push_back(value); }, 0.2f));
    test.Seconds(0.5);
    // Ten steps of 1.5 lead from 15 to 0, and each value is cut: 13.5 gives 13, 12 stays, 10.5
    // gives 10. Cutting the difference instead would give 14, 12 and 11.
    EXPECT_THAT(shown, ElementsAre(15, 13, 12, 10, 9, 7, 6, 4, 3, 1, 0));

    auto& label = In<Text>(Put("Pill"), "Value");
    TextValueAnimator::CountInt(3, 6, label, 0.2f, 1.5f);
    EXPECT_EQ(Watch(0.35), "0 3 4 5 6");
    EXPECT_EQ(label.Owner().Local().scale.x, 1.5f);
    // With equal bounds there is just one possible result, so the random number can be checked.
    EXPECT_EQ((IntRangeProperty{3, 3}.Random()), 3);
}

TEST_F(CounterTest, AStatLineCountsToItsNewValue) {
    auto& line = Put("StatLine");
    auto& stat = *line.Find<StatModifierText>();
    stat.SetValues(12.5f, 0, "speed", true, true, 0);
    // The first values are written at once, without counting, so no frame has to pass.
    EXPECT_EQ(Shown(), "+12.5%");
    EXPECT_EQ(Says(line, "Next"), "");

    stat.SetValues(15, 17.256f, "other", true, true, 1);
    // The last argument delays the change: after 0.35 seconds the old value is still there.
    EXPECT_EQ(Watch(0.35), "+12.5%");
    test.Seconds(2.5);
    EXPECT_EQ(Shown(), "+15%");
    // 17.256 is rounded to two decimals, whereas whole numbers such as 15 get none.
    EXPECT_EQ(Says(line, "Next"), "(+17.26%)");
    EXPECT_EQ(Says(line, "Description"), "speed");
    EXPECT_EQ(line.FindDeep("Next")->Local().scale.x, 1);

    stat.SetValues(20, 25, "", false, false, 0);
    test.Seconds(0.6);
    // Switched off in the middle of the count. When the line returns it stands at its new value
    // and doesn't go on counting.
    line.SetActive(false);
    line.SetActive(true);
    EXPECT_EQ(Watch(1), "+20");
    EXPECT_FALSE(line.FindDeep("Next")->IsActive());

    stat.Reset();
    EXPECT_EQ(Shown(), "+24");
    stat.AnimateStatChange();
    test.Seconds(3);
    EXPECT_EQ(Shown() + Says(line, "Next"), "+20(+20)");
}

TEST_F(CounterTest, StarsComeAndGoAtTheEnd) {
    auto& rank = *Put("Stars").Find<RankIndicator>();
    // Takes every image below the canvas for a star, so nothing else with an image may be put
    // there.
    auto stars = [&] {
        std::string row;
        for (auto* star : canvas.FindAllInChildren<Image>()) row += star->icon->Name() == "Star" ? "*" : ".";
        return row;
    };
    rank.SetCurrentRank(3);
    EXPECT_EQ(stars(), "***..");
    rank.SetMaxRank(3);
    rank.SetCurrentRank(1);
    EXPECT_EQ(stars(), "*..");
    // A negative maximum leaves an empty row.
    rank.SetMaxRank(-1);
    EXPECT_EQ(stars(), "");
}
