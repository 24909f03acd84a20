/*
 * Checks the small tools that the road game builds on: observable values, timers, tweens, object
 * pools and sound sources. The tests share one object with a fade group, which serves as the
 * context of the tweens, and a callback that counts its calls. Time passes only through
 * test.Seconds, so the expected positions and counts follow from the durations given.
 */
#include "engine/base/Time.h"
#include "engine/sound/Sounds.h"
#include "minigame/RoadFixture.h"
#include "minigame/toolkit/PrimitivePool.h"
#include "minigame/toolkit/SchedulerPoor.h"
#include "minigame/toolkit/SoundSource.h"
#include "minigame/toolkit/Tools.h"

using testing::ElementsAre;
namespace Tools = Minigames::Tools;

class ToolkitTest : public RoadFixture {
protected:
    Object& thing = Object::Make("Thing");
    FadeGroup& group = thing.Add<FadeGroup>();
    int calls = 0;
    std::function<void()> count = [this] { ++calls; };
};

TEST_F(ToolkitTest, AValueTellsANewSubscriberAtOnce) {
    Road::ReactiveProperty<int> value(3);
    std::vector<int> heard;
    // Subscribing reports the 3 at once. Setting 3 again tells nobody, 4 is heard, and 5 comes
    // after Dispose.
    auto handle = value.Subscribe([&](int now) { heard.push_back(now); });
    value.SetValue(3);
    value.SetValue(4);
    handle->Dispose();
    value.SetValue(5);
    EXPECT_THAT(heard, ElementsAre(3, 4));
}

TEST_F(ToolkitTest, WhileTheClockStandsTimersAndFadesGoOnAndMovesWait) {
    auto& tools = Object::Make("Tools");
    Road::SchedulerPoor::Instance().AfterGameTime(1, count);
    // A disposed timer must not count, so the two timers add one call between them.
    Road::SchedulerPoor::Instance().AfterGameTime(1, count)->Dispose();
    group.Run(Tools::Fade(&group, 0, 0.5f));
    group.Run(Tools::Scale::Punch(&thing, glm::vec3(1), 1, count));
    Tools::Move::To(group, thing, {4, 0, 0}, 1, count);
    // Timers and fades go by real time and finish although the scale is 0. The punch and the move
    // go by game time and haven't begun to change the object.
    Engine::Time().scale = 0;
    test.Seconds(1.1);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(group.opacity, 0);
    EXPECT_EQ(thing.Local(), Placement());

    Engine::Time().scale = 1;
    test.Seconds(0.5);
    // Halfway through, the move has done 2 of its 4 units and the punch is at its peak, 1 added to
    // the scale of 1. At the end the scale is back at 1.
    EXPECT_NEAR(thing.Position().x, 2, 0.1f);
    EXPECT_NEAR(thing.Local().scale.x, 2, 0.1f);
    test.Seconds(0.6);
    EXPECT_EQ(thing.Local(), Placement({.position = {4, 0, 0}}));
    EXPECT_EQ(calls, 3);

    Road::SchedulerPoor::Instance().AfterGameTime(0.1f, count);
    // Timers die with this object, and the next call of Instance must give a scheduler that works
    // again. One of the two timers is left, so calls goes from 3 to 4.
    tools.Destroy();
    Road::SchedulerPoor::Instance().AfterGameTime(0.1f, count);
    test.Seconds(0.2);
    EXPECT_EQ(calls, 4) << "the first went with its scene's tools";
}

TEST_F(ToolkitTest, AMoveStopsWithItsContext) {
    auto& child = Object::Make("Child", &thing);
    thing.SetPosition({9, 0, 0});
    Tools::Move::ToLocal(group, child, {4, 0, 0}, 1, count);
    test.Seconds(0.5);
    // The group that runs the move sits on this object, so the move stops and its callback never
    // comes. The child is left at 9 + 2 = 11, half of its way from the parent's place.
    thing.SetActive(false);
    test.Seconds(1);
    EXPECT_NEAR(child.Position().x, 11, 0.1f);
    EXPECT_EQ(calls, 0);
}

TEST_F(ToolkitTest, APoolNeverRunsOutAndForgetsWhatItLends) {
    auto original = []() -> auto& { return *LoadAsset<Template>("SoundSource"); };
    for (bool stays : {false, true}) {
        Tools::PrimitivePool<Road::SoundSource> pool(original, 1, stays);
        // The pool is made with 1 and still lends two.
        Ref<Road::SoundSource> first = &pool.Take(), second = &pool.Take();
        EXPECT_EQ(second->Owner().Path(), "Pools/SoundSource/SoundSource");
        first->Owner().SetParent(&thing);
        pool.ReturnBack(*first);
        EXPECT_FALSE(first->Owner().IsActive());
        // With stays, a returned object keeps the parent that the borrower gave it; otherwise the
        // pool takes it away from there.
        EXPECT_EQ(first->Owner().Parent() == &thing, stays);
        // Destroys what was returned, even if it hangs under another parent, and leaves alone what
        // is still lent.
        pool.Dispose();
        EXPECT_FALSE(first);
        EXPECT_TRUE(second && second->Owner().IsActive());
    }
}

TEST_F(ToolkitTest, ASoundCallsBackAfterItsLengthAndLoopsOnlyWhenAsked) {
    float length = Engine::Sounds().Length("SawLoop");
    // The waits below end 0.1 before and 0.1 after the length, which needs a sound clearly longer
    // than that.
    ASSERT_GT(length, 0.2f);
    auto& source = *LoadAsset<Template>("SoundSource")->Copy().Find<Road::SoundSource>();
    for (bool loops : {true, false}) {
        calls = 0;
        // In the second round the loop of the first is still playing, so Play must also end it for
        // IsPlaying to become false.
        source.Play({"SawLoop"}, count, loops);
        test.Seconds(length - 0.1);
        EXPECT_EQ(calls, 0);
        test.Seconds(0.2);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(Engine::Sounds().IsPlaying("SawLoop", &source.Owner()), loops);
    }
}
