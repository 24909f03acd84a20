/*
 * Tests the animator with small clips and motions written to a folder: which state plays, when the
 * events of a clip are called and which pose results. SetUp writes the files, starts an engine on
 * them and copies a template that holds the animator and an Ear. Events reach the Ear by the name
 * of its function. The tests move time on by frames or seconds, then read and empty the record
 * with Take.
 */
#include "engine/animation/Animator.h"

#include "engine/base/Time.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Records the events that animation clips call.
struct Ear : Component {
    std::vector<std::string> heard;
    bool endsAttack = false;
    void OnAttackStart(int) { heard.push_back("start"); }
    void OnAttack() {
        heard.push_back("attack");
        // Switches the object off in the middle of an event, so the animator is disabled while it
        // is still calling events.
        if (endsAttack) Owner().SetActive(false);
    }
    void OnAttackEnd() { heard.push_back("end"); }
    void OnStep(std::string foot) { heard.push_back(foot); }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
    FIELDS(Ear)
    CALLS(OnAttackStart, OnAttack, OnAttackEnd, OnStep)
};

struct AnimatorTest : testing::Test {
    // Declared before the engine and so destroyed after it, since members go in reverse order.
    Folder folder;
    std::vector<std::string> told;
    std::unique_ptr<TestEngine> test;
    Animator* animator = nullptr;
    Ear* ear = nullptr;

    void SetUp() override {
        // OnAttackEnd is listed first but comes last in time, so the order in the file must not
        // matter. With `always` it is called even if the clip is interrupted.
        folder.Write("Strike.Clip.yaml", R"(
length: 0.5
events:
  - {at: 0.5, call: OnAttackEnd, always: true}
  - {at: 0, call: OnAttackStart}
  - {at: 0.3, call: OnAttack}
poses:
  - {at: 0}
  - {at: 0.2, whole: {squash: 0.64}, arm: {turn: [-90, 0, 0]}}
  - {at: 0.3, whole: {move: [0, 0, 1]}, arm: {turn: [45, 0, 0]}}
  - {at: 0.5}
)");
        folder.Write("Walk.Clip.yaml", R"(
length: 0.4
loop: true
events: [{at: 0.1, call: OnStep, text: left}, {at: 0.3, call: OnStep, text: right}]
poses: [{at: 0, leg: {turn: [30, 0, 0]}}, {at: 0.2, leg: {turn: [-30, 0, 0]}}]
)");
        folder.Write("Fall.Clip.yaml", "length: 1");
        folder.Write("Stand.Clip.yaml", "{length: 1, loop: true}");
        folder.Write("Wince.Clip.yaml", "{length: 0.2, poses: [{at: 0}, {at: 0.1, whole: {scale: 0.5}}, {at: 0.2}]}");
        // The order of the states is their rank: Death beats Attack, and Idle, which has no
        // condition, plays when nothing else applies. A state under `over` plays on top and leaves
        // State() as it is.
        folder.Write("Imp.Motions.yaml", R"(
parameters: {IsDead: false, IsRun: false, Speed: 1, Haste: 1, Attack: trigger, Hurt: trigger}
states:
  Death: {clip: Fall, when: IsDead}
  Attack: {clip: Strike, on: Attack, speed: Haste}
  Run: {clip: Walk, when: IsRun and Speed > 0.5}
  Idle: {clip: Stand}
over:
  Hit: {clip: Wince, on: Hurt}
)");
        folder.Write("Imp.Template.yaml", "{Animator: {motions: Imp}, Ear: }");
        test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
        // Has to come before the template is loaded, because the template names Ear as a
        // component.
        Engine::Types().Add<Ear>();
        auto& imp = LoadAsset<Template>("Imp")->Copy();
        animator = imp.Find<Animator>();
        ear = imp.Find<Ear>();
    }
};

}  // namespace

TEST_F(AnimatorTest, TheFirstStateWhoseConditionHoldsPlays) {
    // Subscribed before the first frame, so that the entry into Idle is heard too.
    animator->entered.Subscribe([&](const std::string& state) { told.push_back("+" + state); });
    animator->exited.Subscribe([&](const std::string& state) { told.push_back("-" + state); });
    EXPECT_EQ(animator->Number("Speed"), 1);
    test->Frames(2);
    animator->Set("IsRun", true);
    test->Frames();
    EXPECT_EQ(animator->State(), "Run");
    animator->Trigger("Attack");
    test->Frames(2);
    EXPECT_EQ(animator->State(), "Attack");
    test->Seconds(0.5);
    EXPECT_EQ(animator->State(), "Run");
    // IsRun is still set, but 0.2 fails the `Speed > 0.5` of Run, so Idle plays.
    animator->Set("Speed", 0.2f);
    test->Frames();
    animator->Set("IsDead", true);
    // Death and Attack are asked for in the same frame. Death ranks higher, so no "+Attack" may
    // follow.
    animator->Trigger("Attack");
    test->Seconds(3);
    // Fall lasts 1 second and doesn't loop, so the time stops there although 3 seconds have
    // passed.
    EXPECT_EQ(animator->StateTime(), 1);
    EXPECT_THAT(told, ElementsAre("+Idle", "-Idle", "+Run", "-Run", "+Attack", "-Attack", "+Run", "-Run", "+Idle",
                                  "-Idle", "+Death"));
}

TEST_F(AnimatorTest, EventsAreCalledOnceHoweverLongTheFrame) {
    animator->Trigger("Attack");
    test->Frames();
    EXPECT_THAT(ear->Take(), ElementsAre("start"));
    // This one frame passes both 0.3 and 0.5, and both events must come, in the order of their
    // times.
    test->engine.Frame(3);
    EXPECT_THAT(ear->Take(), ElementsAre("attack", "end"));

    animator->Set("IsRun", true);
    test->Frames();
    test->engine.Frame(1);  // as long as two and a half cycles of the clip
    // The steps fall at 0.1, 0.3, 0.5, 0.7 and 0.9 seconds. The next 0.4 seconds add those at 1.1
    // and 1.3, so the cycle goes on from its middle and doesn't start again.
    EXPECT_THAT(ear->Take(), ElementsAre("left", "right", "left", "right", "left"));
    test->Seconds(0.4);
    EXPECT_THAT(ear->Take(), ElementsAre("right", "left"));

    // The clip runs twice as fast and is interrupted, so it calls "end", but not "attack".
    animator->Trigger("Attack");
    animator->Set("Haste", 2);
    test->Frames(5);
    animator->Set("IsDead", true);
    test->Frames();
    EXPECT_THAT(ear->Take(), ElementsAre("start", "end"));

    // The event "attack" ends the state. "end" is still called, though its time has passed in the same frame.
    animator->Set("IsDead", false);
    ear->endsAttack = true;
    animator->Trigger("Attack");
    test->Frames();
    test->engine.Frame(3);
    EXPECT_THAT(ear->Take(), ElementsAre("start", "attack", "end"));
}

TEST_F(AnimatorTest, StandsStillWithTheGameOrWhenStopped) {
    animator->Trigger("Attack");
    test->Frames();
    ear->Take();
    animator->playbackSpeed = 0;
    // Each pause is longer than the 0.5 seconds of the clip, so an animator that kept moving would
    // be heard.
    test->Seconds(1);
    animator->playbackSpeed = 1;
    Engine::Time().scale = 0;
    test->Seconds(1);
    EXPECT_THAT(ear->Take(), IsEmpty());
    Engine::Time().scale = 1;
    test->Seconds(1);
    // No second "start": the clip goes on from where it stood.
    EXPECT_THAT(ear->Take(), ElementsAre("attack", "end"));
}

TEST_F(AnimatorTest, AReplacedClipPlaysUntilTheOldOneIsRestored) {
    EXPECT_EQ(animator->ClipLength("Attack"), 0.5f);
    // A name that no state has gives 0 and no error.
    EXPECT_EQ(animator->ClipLength("Fly"), 0);
    animator->ReplaceClip("Attack", LoadAsset<Clip>("Wince"));
    EXPECT_EQ(animator->ClipLength("Attack"), 0.2f);
    animator->Trigger("Attack");
    test->Seconds(1);
    // Wince has no events, so the Attack that plays it is silent.
    EXPECT_THAT(ear->Take(), IsEmpty());
    animator->ReplaceClip("Attack", nullptr);
    animator->Trigger("Attack");
    test->Seconds(1);
    EXPECT_THAT(ear->Take(), ElementsAre("start", "attack", "end"));
}

TEST_F(AnimatorTest, ItsPosesBendJointsInStepsAndTheWholeSmoothly) {
    test->Frames();
    // The clip of Idle has no poses. The animator then returns the shared rest pose itself, not an
    // equal copy.
    EXPECT_EQ(&animator->Pose(), &Pose::AtRest());
    animator->Trigger("Attack");
    test->Frames(13);
    EXPECT_NEAR(animator->Pose().At("arm").turn.x, -90, 1);
    EXPECT_NEAR(animator->Whole().scale.y, 0.64, 0.01);
    // Squashing to 0.64 in height widens the figure by 1 / sqrt(0.64) = 1.25, which keeps its
    // volume if both other axes widen alike.
    EXPECT_NEAR(animator->Whole().scale.x, 1.25, 0.01);
    auto* pose = &animator->Pose();
    test->Frames();
    EXPECT_EQ(&animator->Pose(), pose);  // the pose is the same object, so that its cached picture can be reused
    // The whole is already on its way to the pose at 0.3, which has no squash, while the joints
    // still hold the pose of 0.2.
    EXPECT_GT(animator->Whole().scale.y, 0.65f);
    animator->Trigger("Hurt");
    test->Frames(7);
    EXPECT_EQ(animator->State(), "Attack");
    // Wince is near its middle, where the scale is 0.5, and shows although the state is still
    // Attack.
    EXPECT_NEAR(animator->Whole().scale.x, 0.5, 0.02);
}

TEST_F(AnimatorTest, WhatIsWrongInAFileIsNamed) {
    folder.Write("Odd.Clip.yaml", "length: 0\nposes:\n  - {at: 0, arm: {trun: 3}}");
    folder.Write("Odd.Motions.yaml", "parameters: {A: 1}\nstates:\n  X: {when: A >> 2}\n  Y: {when: B, clip: Nix}");
    // Assigning the new engine directly would build it before the old one is destroyed.
    test = nullptr;
    test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
    LoadAsset<Clip>("Odd");
    LoadAsset<Motions>("Odd");
    EXPECT_THAT(
        test->TakeErrors(),
        ElementsAre("Odd.Clip.yaml:3: a joint has no \"trun\"", "Odd.Clip.yaml: a clip needs a length above 0",
                    "Odd.Motions.yaml:3: State.when: \"A >> 2\" is no condition: write \"A and not B and C > 1\"",
                    "Odd.Motions.yaml:4: State.clip: there is no Clip \"Nix\"",
                    "Odd.Motions.yaml: Y: there is no parameter \"B\""));
}
