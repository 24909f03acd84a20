/*
 * Tests promises that hold even when game code behaves badly: callbacks that destroy, close or add
 * things, pools and tasks whose objects go away, templates, type names and odd data. The fixture
 * writes a few small scenes and templates, then starts an engine that reads them. A Rascal carries
 * out the shared action in the callback that its content names, and the tests then compare object
 * counts, logged errors or results.
 */
#include "core/pools/Pool.h"
#include "engine/data/Document.h"
#include "engine/flow/Task.h"
#include "engine/flow/Tween.h"
#include "engine/ui/controls/Button.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "support/TestEngine.h"

namespace {

/// Calls `action` in one of its callbacks, whose name is in the field `in`.
struct Rascal : Component {
    // Shared by all Rascals, so the first one whose callback matches uses it up for the others
    // too.
    static inline std::function<void(Rascal&)> action;
    std::string in;
    bool created = false;

    void OnCreate() override {
        created = true;
        Act("OnCreate");
    }
    void OnDisable() override { Act("OnDisable"); }
    void OnPause(bool) override { Act("OnPause"); }
    void Act(std::string_view callback) {
        // The action is taken out before it runs. Callbacks that it sets off, in this Rascal or
        // another, therefore find it empty and can't run it again.
        if (in == callback && action) std::exchange(action, {})(*this);
    }
    Task<int> CountLetters(int* counted) {
        // The result is one more than the length, so an empty `in` gives 1, which differs from the
        // 0 that means "not finished".
        co_await Seconds(0.1);
        co_return * counted = int(in.size()) + 1;
    }
    FIELDS(Rascal, in)
};

struct PromisesTest : testing::Test {
    // Declared before the engine, so it is destroyed after it and the files outlast their reader.
    Folder content;
    std::optional<TestEngine> test;

    // The default "never" matches no callback name that Act gets. The type is added only after the
    // new engine exists and must be known before content that uses Rascal is loaded.
    void Start(const std::string& in = "never") {
        content.Write("Yard.Scene.yaml", "- {name: Yard, children: [{name: First, Rascal: {in: " + in +
                                             "}}, {name: Second, Rascal: {}}]}\n- {name: Gate, Rascal: {}}");
        content.Write("Empty.Scene.yaml", "[]");
        content.Write("Ball.Template.yaml", "Rascal: {}");
        content.Write("RedBall.Template.yaml", "{template: Ball, Rascal: {enabled: false, in: red}}");
        test.reset();
        test.emplace(EngineOptions{.content = {content.path}});
        Engine::Types().Add<Rascal>();
    }
};

}  // namespace

TEST_F(PromisesTest, ACallbackMayDoAnythingAndNothingIsLeftBehind) {
    const struct {
        const char *what, *in;
        std::function<void(Rascal&)> action;
    } cases[] = {
        {"destroys itself", "OnCreate", [](Rascal& r) { r.Owner().Destroy(); }},
        {"closes its scene", "OnCreate", [](Rascal& r) { Engine::Scenes().Unload(*r.Owner().InScene()); }},
        {"moves what is destroyed", "OnCreate",
         [](Rascal& r) {
             auto* yard = r.Owner().Parent();
             // The order matters: the object is already destroyed when it gets a parent again, and
             // it must not come back to life by that.
             r.Owner().Destroy();
             r.Owner().SetParent(yard);
         }},
        {"adds to what is destroyed", "OnCreate",
         [](Rascal& r) {
             r.Owner().Destroy();
             EXPECT_TRUE(Object::Make("Late", &r.Owner()).IsGone());
             EXPECT_TRUE(r.Owner().Add<Rascal>().IsGone());
         }},
        {"adds components while it goes", "OnDisable",
         [](Rascal& r) {
             for (int i = 0; i < 9; ++i) r.Owner().Add<Rascal>();
         }},
        {"is a button without a rectangle", "OnCreate", [](Rascal& r) { r.Owner().Add<Button>(); }},
        {"opens scenes", "OnPause",
         [](Rascal&) {
             for (int i = 0; i < 9; ++i) Engine::Scenes().LoadNow("Empty", Scenes::Mode::Beside);
         }},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.what);
        Start(one.in);
        // Loaded ahead, so that what the loaded scene itself keeps in the world is already in the
        // count. The action is set only afterwards, so that this can't use it up.
        LoadAsset<SceneTemplate>("Yard");
        auto onTheShelf = Engine::World().ObjectCount();
        Rascal::action = one.action;
        auto& yard = Engine::Scenes().LoadNow("Yard");
        for (auto* root : yard.Roots())
            for (auto* rascal : root->FindAllInChildren<Rascal>()) EXPECT_TRUE(rascal->created) << rascal->Describe();
        // Brings OnPause for the case that waits for it; OnDisable comes at the latest with the
        // unloading below.
        Engine::World().SetPaused(true);
        test->Frames(2);
        bool readEmpty = Engine::Scenes().IsOpen("Empty");
        Engine::Scenes().UnloadAllButKept();
        test->Frames(2);
        EXPECT_FALSE(Rascal::action);
        // Empty wasn't loaded ahead, so if the action opened it, one more object remains, not
        // nine. That is why IsOpen is asked before the unloading.
        EXPECT_EQ(Engine::World().ObjectCount(), onTheShelf + readEmpty);
    }
}

TEST_F(PromisesTest, APoolForgetsACopyThatWasDestroyed) {
    Start();
    Pool pool(1, Object::Make("Pool"), LoadAsset<Template>("Ball"));
    auto& item = pool.Take(nullptr, [](Object&) {});
    item.Owner().Destroy();
    // The item is given back after its object was destroyed. The pool must not hand it out again,
    // although it has room for just one.
    item.Release();
    test->Frames();
    EXPECT_TRUE(pool.Take(nullptr, [](Object&) {}).Owner().IsActive());
}

TEST_F(PromisesTest, AComponentsTaskOutlastsItsSwitchAndEndsWithIt) {
    Start();
    int counted = 0;
    auto& rascal = Object::Make("Rascal").Add<Rascal>();
    rascal.CountLetters(&counted);
    rascal.Owner().SetActive(false);
    // 0.2 s is longer than the task's 0.1 s, and the task goes on although its object is off.
    // Nobody holds the returned task here, yet it still finishes.
    test->Seconds(0.2);
    EXPECT_EQ(std::exchange(counted, 0), 1);

    auto task = rascal.CountLetters(&counted);
    rascal.Owner().Destroy();
    test->Seconds(0.2);
    EXPECT_EQ(counted, 0);
    EXPECT_EQ(FailureOf([&] { task.Result(); }), "the task was ended before it had a result");
}

TEST_F(PromisesTest, AnEndlessLoopOfNoLengthStandsAtItsEnd) {
    Start();
    float value = 0;
    // With a length of 0 a round ends as it begins, so the loop must neither hang the frame nor
    // jump back to 0.
    TweenTo(Object::Make("Target"), value, 1, 0).Loop();
    test->Frames(3);
    EXPECT_EQ(value, 1);
}

TEST_F(PromisesTest, ATemplateHasItsOwnNameAndCanSwitchAComponentOff) {
    Start();
    auto& ball = LoadAsset<Template>("RedBall")->Copy();
    EXPECT_EQ(ball.name, "RedBall");
    EXPECT_FALSE(ball.Find<Rascal>()->IsWorking());
    EXPECT_EQ(ball.Find<Rascal>()->in, "red");
}

namespace other {
// The namespace makes it a class of its own for C++, while its name for the engine is still
// Rascal.
struct Rascal : Component {
    FIELDS(Rascal)
};
}  // namespace other

TEST_F(PromisesTest, ASecondClassOfOneNameIsRefused) {
    Start();
    auto* first = Engine::Types().FindComponent("Rascal");
    Engine::Types().Add<other::Rascal>();
    EXPECT_EQ(Engine::Types().FindComponent("Rascal"), first);
    EXPECT_THAT(test->TakeErrors(), testing::ElementsAre("a second class is called \"Rascal\""));
}

TEST_F(PromisesTest, WhatIsReadCanBeWrittenAndWhatIsWrittenCanBeRead) {
    // The largest float is about 3.4e38, so the number can be read as a double but not as a float.
    EXPECT_EQ(FailureOf([] { ReadAs<float>(ParseJson("1e39", "save")); }), "1e+39 is out of range");
    // The strings are invalid UTF-8 in different ways. The valid letter ahead of them must
    // survive, and the broken bytes must come back as the replacement character.
    for (std::string broken : {"\xff", "\xc3", "\xc0\xaf", "\xed\xa0\x80", "\xf4\x90\x80\x80"})
        EXPECT_THAT(ParseJson(WriteJson("ü" + broken), "save").AsText(), testing::StartsWith("ü\ufffd"));
}
