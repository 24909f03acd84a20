/*
 * Checks tweens and sequences, which change a value over time, and the eases and curves that shape
 * the change. The fixture gives each test an engine, an object and a Lamp whose fields are the
 * targets. Tests start a tween, run frames of a sixtieth of a second, then compare the value with
 * what the elapsed time should give. Callbacks write words into the lamp's list, so that their
 * order can be checked as well.
 */
#include "engine/flow/Tween.h"

#include "engine/base/Time.h"
#include "engine/data/Data.h"
#include "engine/data/Document.h"
#include "engine/draw/Colour.h"
#include "engine/flow/Curve.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

struct Lamp : Component {
    float light = 0;
    Colour colour{1, 1, 1, 0};
    std::vector<std::string> heard;
    // The returned function keeps a pointer to the lamp, so it must not be called after the lamp
    // is gone.
    std::function<void()> Hear(std::string what) {
        return [this, what] { heard.push_back(what); };
    }
};

// Members are made in the order they are declared: the engine first, then the object, then the
// lamp on it.
struct TweenTest : testing::Test {
    TestEngine test;
    Object& post = Object::Make("Post");
    Lamp& lamp = post.Add<Lamp>();
};

}  // namespace

TEST_F(TweenTest, GoesFromWhereItFirstStepsToItsEnd) {
    auto tween = TweenTo(lamp, lamp.light, 10, 0.5f).Ease(Ease::Linear).OnComplete(lamp.Hear("done"));
    // Set after the tween was made but before its first step, so it runs from 5 to 10 and is at
    // 7.5 halfway.
    lamp.light = 5;
    Engine::Time().scale = 0;  // by default, tweens run in real time, so this doesn't stop them
    test.Seconds(0.25);
    EXPECT_NEAR(lamp.light, 7.5f, 0.2f);
    // One frame more than the rest of the time, so that rounding can't leave the tween just short
    // of its end.
    test.Seconds(0.25 + 1 / 60.);
    EXPECT_EQ(lamp.light, 10);
    EXPECT_FALSE(tween.IsRunning());
    EXPECT_THAT(lamp.heard, ElementsAre("done"));
    EXPECT_EQ(Engine::Tweens().Count(), 0u);

    TweenTo(lamp, lamp.colour, Colour{0, 0, 0, 1}, 0.1f);
    test.Seconds(0.2);
    EXPECT_EQ(lamp.colour, (Colour{0, 0, 0, 1}));

    // From sets the value at once. The time scale is still 0, so a tween in game time never leaves
    // it.
    TweenTo(lamp, lamp.light, 0, 0.5f).From(3).InGameTime();
    EXPECT_EQ(lamp.light, 3);
    test.Seconds(1);
    EXPECT_EQ(lamp.light, 3);
}

TEST_F(TweenTest, WaitsLoopsAndTurnsBack) {
    TweenTo(lamp, lamp.light, 1, 0.5f).Ease(Ease::Linear).Delay(0.5f).Yoyo(2);
    // The delay of half a second lasts 30 frames; this stops one short of them.
    test.Frames(29);
    EXPECT_EQ(lamp.light, 0);
    test.Frames();
    std::vector<float> seen;
    for (int i = 0; i < 5; ++i) {
        // Looks at frames 31, 46, 61, 76 and 91, each one frame past a half or a whole leg of 30
        // frames. Rounding to tenths hides that frame: 16/30 = 0.53 becomes 0.5.
        test.Frames(i ? 15 : 1);
        seen.push_back(std::round(lamp.light * 10) / 10);
    }
    EXPECT_THAT(seen, ElementsAre(0, 0.5f, 1, 0.5f, 0));
    auto blink = TweenTo(lamp, lamp.light, 1, 0.5f).Loop();
    test.Seconds(60);
    EXPECT_TRUE(blink.IsRunning());
    blink.Complete();
    EXPECT_EQ(lamp.light, 1);
}

TEST_F(TweenTest, StopsWhereItIsOrJumpsToItsEnd) {
    auto start = [&] {
        lamp.light = 0;
        return TweenTo(lamp, lamp.light, 1, 1).OnComplete(lamp.Hear("complete")).OnEnd(lamp.Hear("end"));
    };
    auto killed = start();
    test.Seconds(0.5);
    float there = lamp.light;
    // Kill leaves the value where it is and calls only OnEnd, while Complete below jumps to the
    // end and calls OnComplete before OnEnd.
    Engine::Tweens().Kill(lamp);
    test.Seconds(0.5);
    EXPECT_EQ(lamp.light, there);
    EXPECT_THAT(lamp.heard, ElementsAre("end"));
    start();
    Engine::Tweens().Complete(lamp);
    EXPECT_EQ(lamp.light, 1);
    EXPECT_THAT(lamp.heard, ElementsAre("end", "complete", "end"));
    auto paused = start().Pause();
    test.Seconds(2);
    EXPECT_EQ(lamp.light, 0);
    paused.Play();
    test.Seconds(2);
    EXPECT_EQ(lamp.light, 1);
}

TEST_F(TweenTest, EndsSilentlyWithItsTargetOrWithWhomItIsBoundTo) {
    auto& other = Object::Make("Other");
    auto heard = std::make_shared<int>(0);
    MoveTo(other, {0, 1, 0}, 0.1f).OnComplete([heard] { ++*heard; });
    // Moves the post but is bound to the other object, as is the sequence below, so both must stop
    // when that one goes, though their target lives on.
    MoveTo(post, {0, 1, 0}, 0.1f).BoundTo(other).OnComplete([heard] { ++*heard; });
    Sequence(other).Append(MoveTo(post, {0, 1, 0}, 0.1f)).Call([heard] { ++*heard; });
    test.Frames();
    float there = post.Position().y;
    other.Destroy();
    test.Seconds(1);
    EXPECT_EQ(*heard, 0);
    EXPECT_EQ(post.Position().y, there);
    EXPECT_EQ(Engine::Tweens().Count(), 0u);
}

TEST_F(TweenTest, TakesAnotherEndOnTheWayAndArrivesInTime) {
    auto turn = TurnLocalTo(post, FromAngles({0, 90, 0}), 0.5f);
    for (int i = 0; i < 30; ++i) {
        test.Frames();
        // The new aim counts from the next frame on. The tween ends in its 30th frame with the aim
        // set when i was 28, which is 90 + 56 = 146 degrees; the 148 set after that comes too
        // late.
        turn.AimAt(FromAngles({0, 90.f + float(i) * 2, 0}));
    }
    test.Frames();
    EXPECT_NEAR(ToAngles(post.Rotation()).y, 146, 0.1);
}

TEST_F(TweenTest, ASequencePlaysItsPartsInTurnAndTogether) {
    auto& scale = post.Local().scale;
    auto inner = Sequence(lamp).Append(ScaleTo(post, 2, 0.1f).OnComplete(lamp.Hear("large"))).Call(lamp.Hear("inner"));
    // Times within one loop: the inner sequence runs from 0 to 0.1, the joined move from 0 to 0.2,
    // the wait until 0.3 and the last scaling until 0.4. CallAt counts from the start of the loop,
    // wherever it stands in the chain.
    auto sequence = Sequence(lamp)
                        .Append(inner)
                        .Join(MoveTo(post, {1, 0, 0}, 0.2f).OnComplete(lamp.Hear("there")))
                        .Wait(0.1f)
                        .Append(ScaleTo(post, 1, 0.1f))
                        .CallAt(0.05f, lamp.Hear("early"))
                        .Call(lamp.Hear("last"));
    sequence.OnComplete(lamp.Hear("complete")).Loop(2);
    // The length includes both loops, 2 x 0.4.
    EXPECT_FLOAT_EQ(sequence.Length(), 0.8f);
    test.Seconds(0.25);
    EXPECT_EQ(scale.x, 2);
    EXPECT_EQ(post.Position().x, 1);
    // Now at 0.43, which is 0.03 into the second loop, so the move has started over from 0.
    test.Seconds(0.18);  // each loop starts with the same values as the first one
    EXPECT_LT(post.Position().x, 0.5f);
    test.Seconds(0.4);
    EXPECT_EQ(scale.x, 1);
    EXPECT_THAT(lamp.heard, ElementsAre("early", "large", "inner", "there", "last", "early", "large", "inner", "there",
                                        "last", "complete"));

    lamp.heard.clear();
    // Completing a sequence that has not run a frame still puts its parts at their ends and makes
    // its calls.
    Sequence(lamp).Append(MoveTo(post, {5, 0, 0}, 1)).Call(lamp.Hear("called")).Complete();
    EXPECT_EQ(post.Position().x, 5);
    EXPECT_THAT(lamp.heard, ElementsAre("called"));
}

TEST_F(TweenTest, ARoutineGoesOnInTheFrameInWhichTheTweenEnds) {
    auto wait = [](Lamp& lamp, Tween tween) -> Routine {
        co_await tween;
        lamp.heard.push_back(std::to_string(lamp.light));
    };
    lamp.Run(wait(lamp, TweenTo(lamp, lamp.light, 1, 0.1f)));
    auto killed = MoveTo(post, {1, 0, 0}, 9);
    lamp.Run(wait(lamp, killed));
    // The tween lasts six frames. The text shows that the routine sees the final value, not the
    // one before it.
    test.Frames(7);
    EXPECT_THAT(lamp.heard, ElementsAre("1.000000"));
    // A killed tween wakes its waiter within the call, without a frame.
    killed.Kill();
    EXPECT_EQ(lamp.heard.size(), 2u);
    lamp.Run(wait(lamp, MoveTo(post, {}, 9)));
    // The lamp goes with the post while its routine still waits for a tween of that post.
    post.Destroy();
    test.Frames(2);
}

TEST_F(TweenTest, PunchAndShakeComeBackToTheirStart) {
    PunchScale(post, glm::vec3(0.5f), 0.4f);
    ShakePosition(post, {5, 5, 0}, 0.4f, 50);
    float largest = 0, smallest = 9, furthest = 0;
    // These 24 frames are the whole 0.4 seconds. The scale must swing to both sides of 1, and two
    // more frames must leave exactly the starting values.
    for (int i = 0; i < 24; ++i) {
        test.Frames();
        largest = std::max(largest, post.Local().scale.x);
        smallest = std::min(smallest, post.Local().scale.x);
        furthest = std::max(furthest, glm::length(post.Local().position));
    }
    test.Frames(2);
    EXPECT_GT(largest, 1.3f);
    EXPECT_LT(smallest, 0.9f);
    EXPECT_GT(furthest, 1);
    EXPECT_EQ(post.Local().scale, glm::vec3(1));
    EXPECT_EQ(post.Local().position, glm::vec3(0));
}

TEST(EaseTest, EveryEaseLeadsFromStartToEnd) {
    for (auto& ease : EnumeratorsOf(Ease())) {
        EXPECT_NEAR(Eased(Ease(ease.number), 0), 0, 1e-5) << ease.name;
        EXPECT_NEAR(Eased(Ease(ease.number), 1), 1, 1e-5) << ease.name;
        for (float t = 0.01f; t < 1; t += 0.01f)  // checks that the curve has no jumps
            EXPECT_NEAR(Eased(Ease(ease.number), t), Eased(Ease(ease.number), t - 0.01f), 0.16)
                << ease.name << " " << t;
    }
    EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1.05f);
    // At 0.3 the first arc of the bounce still applies: 7.5625 x 0.3 x 0.3 = 0.680625.
    EXPECT_NEAR(Eased(Ease::OutBounce, 0.3f), 0.680625, 1e-4);
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
}

TEST(CurveTest, RunsThroughItsPointsAndNeverBeyondThem) {
    auto curve = ReadAs<Curve>(ParseYaml("[[0, 0], [0.2, 2], [0.5, 1], [1, 1]]", "test"));
    EXPECT_EQ(curve.At(0.2f), 2);
    EXPECT_EQ(curve.At(7), 1);
    // A smooth curve could swing past the peak at 0.2 or dip below 1 after it; this one must stay
    // between its points. Beyond the last point its value holds.
    for (float t = 0; t < 1; t += 0.01f) EXPECT_THAT(curve.At(t), testing::AllOf(testing::Ge(0), testing::Le(2)));
    EXPECT_EQ(WriteJson(Write(curve)), "[[0.0,0.0],[0.2,2.0],[0.5,1.0],[1.0,1.0]]");
    EXPECT_EQ(FailureOf([] { ReadAs<Curve>(ParseYaml("[[1, 0], [0, 1]]", "test")); }),
              "the points of a curve must follow each other in time");
}
