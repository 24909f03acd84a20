/*
 * Tests how scenes and templates are read from YAML, included in one another, loaded and closed.
 * The fixture's folder gets its files first; Start() then makes an engine on it and adds the
 * component types that the files name. Label components write what happens to them into the shared
 * list `told`, whose order the tests compare. Mistakes in the content are expected as logged
 * errors with file and line, while the rest of the content still loads.
 */
#include "engine/world/Scenes.h"

#include "engine/world/Event.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> told;

struct Label : Component {
    std::string text = "empty";
    Event onShow;
    std::shared_ptr<Template> twin;
    void OnCreate() override { told.push_back("create " + text); }
    void OnStart() override { told.push_back("start " + text); }
    void OnDestroy() override { told.push_back("destroy " + text); }
    // Named in CALLS, so content can call it: `onShow: Say(hi)` binds the event to this method
    // with a fixed argument.
    void Say(std::string what) { told.push_back(text + " says " + what); }
    FIELDS(Label, text, onShow, twin)
    CALLS(Say)
};

struct Reader : Component {
    Ref<Label> label;
    FIELDS(Reader, label)
};

struct SceneTest : testing::Test {
    Folder folder;
    std::unique_ptr<TestEngine> test;
    void Start() {
        told.clear();
        test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
        Engine::Types().Add<Label>();
        Engine::Types().Add<Reader>();
    }
};

}  // namespace

TEST_F(SceneTest, ATemplateTakesInAnotherAndChangesIt) {
    folder.Write("ui/Button.Template.yaml", R"(
Reader: {label: Caption}
children:
  - {name: Caption, at: [1, 2, 3], Label: {text: Ok, onShow: Say(hi)}}
)");
    // `inside` reaches into the included template by object name and changes only the fields it
    // gives, so Caption keeps its onShow from Button.
    folder.Write("Shop.Template.yaml", R"(
name: Shop
children:
  - {template: Button, name: Buy, inside: {Caption: {Label: {text: Buy, twin: Button}}}}
  - {template: Button}
)");
    Start();
    auto& shop = LoadAsset<Template>("Shop")->Copy();
    // Fields are filled in before OnCreate, so the first label already says Buy, while the second
    // Button keeps Ok.
    EXPECT_THAT(told, ElementsAre("create Buy", "create Ok"));
    // "Caption" is looked up within the included button itself, so the two buttons in the shop
    // don't get each other's label.
    auto* buy = shop.FindChild("Buy")->Find<Reader>()->label.Get();
    EXPECT_EQ(buy->Owner().Path(), "Shop/Buy/Caption");
    EXPECT_EQ(buy->twin, LoadAsset<Template>("Button"));
    // The argument written in the content wins: "bye" is dropped and the label says hi.
    buy->onShow.Raise("bye");
    shop.FindChild("Button")->FindInChildren<Label>()->onShow.Raise();
    EXPECT_THAT(told, ElementsAre("create Buy", "create Ok", "Buy says hi", "Ok says hi"));
}

TEST_F(SceneTest, BadContentIsNamedAndTheRestStands) {
    folder.Write("Bad.Template.yaml", R"(
nmae: x
Label: {text: fine, onShow: Shout, txet: y}
Lable: {}
Reader: {label: Nobody}
children:
  - template: Bad
  - template: Missing
)");
    Start();
    EXPECT_EQ(LoadAsset<Template>("Bad")->Copy().Find<Label>()->text, "fine");
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Bad.Template.yaml:2: Bad.nmae: an object has no such key",
                                                "Bad.Template.yaml:3: Label has no field \"txet\"",
                                                "Bad.Template.yaml:4: Bad.Lable: there is no such component",
                                                "Bad.Template.yaml:7: Bad includes itself as a template",
                                                "Bad.Template.yaml:8: there is no Template \"Missing\"",
                                                "Bad.Template.yaml:3: Bad: \"Bad\" has no method \"Shout\"",
                                                "Bad.Template.yaml:5: Bad: no object here is called \"Nobody\""));
}

TEST_F(SceneTest, ADamagedFileIsNamedAndLeftOut) {
    folder.Write("Broken.Scene.yaml", "- {name: a");
    folder.Write("Broken.Template.yaml", "children: [");
    folder.Write("Fine.Template.yaml", "children: [{template: Broken}, {name: rest}]");
    Start();
    // A damaged scene fails as a whole, but a template that includes a damaged one keeps its other
    // children.
    EXPECT_EQ(FailureOf([] { Engine::Scenes().LoadNow("Broken"); }), "Broken can't be used: its file is damaged");
    EXPECT_TRUE(LoadAsset<Template>("Fine")->Copy().FindChild("rest"));
    EXPECT_EQ(test->TakeErrors().size(), 3u);
}

TEST_F(SceneTest, WhatAMapIncludesIsLoadedAheadOfItsScene) {
    folder.Write("Level.Scene.yaml", "- template: Missing\n- template: Map");
    folder.Write("Map.Template.yaml", "children: [{name: Way, children: [{template: Room}]}]");
    folder.Write("Room.Template.yaml", "Label: {}");
    Start();
    RoutineOwner owner;
    // A scene that doesn't exist must not disturb the next one. In Level the missing template must
    // not keep Map from loading, nor Room, which is nested two levels down in Map.
    owner.Run(SceneTemplate::LoadAhead("Nowhere"));
    owner.Run(SceneTemplate::LoadAhead("Level"));
    test->Frames(5);
    EXPECT_TRUE(Engine::Assets().IsLoaded("Room", "Template"));
    EXPECT_TRUE(Engine::Assets().IsLoaded("Map", "Template"));
    EXPECT_FALSE(Engine::Assets().IsLoaded("Level", "Scene"));
}

TEST_F(SceneTest, LoadsInOneOrderAtOnceAndOverFrames) {
    folder.Write("A.Scene.yaml", "- {name: a, Label: {text: a}}");
    folder.Write("B.Scene.yaml", "- {name: b, Label: {text: b}}");
    Start();
    auto& scenes = Engine::Scenes();
    scenes.unloaded.Subscribe([](Scene& scene) { told.push_back("unloaded " + scene.Name()); });
    scenes.loaded.Subscribe([](Scene& scene) { told.push_back("loaded " + scene.Name()); });
    scenes.activeChanged.Subscribe([](Scene*, Scene* to) { told.push_back("active " + to->Name()); });
    scenes.LoadNow("A");
    test->Frames();
    told.clear();

    auto loading = scenes.Load("B");
    // Holds the load at 0.9: B already counts as open, but nothing of it has been created and A is
    // still untouched, so `told` stays empty.
    loading->allowActivation = false;
    test->Frames(5);
    EXPECT_FLOAT_EQ(loading->Progress(), 0.9f);
    EXPECT_TRUE(scenes.IsOpen("B"));
    EXPECT_THAT(told, ElementsAre());
    loading->allowActivation = true;
    test->Frames(2);
    EXPECT_TRUE(loading->IsDone());
    // The old scene is gone completely before the new one is created, and start comes last, after
    // the `loaded` event.
    EXPECT_THAT(told, ElementsAre("destroy a", "unloaded A", "create b", "active B", "loaded B", "start b"));

    // Beside leaves the open scenes and the active one as they are, whereas the default mode used
    // for B below closes A.
    scenes.LoadNow("A", Scenes::Mode::Beside);
    EXPECT_EQ(scenes.Active()->Name(), "B");
    scenes.Keep(*scenes.Find("A")->Roots()[0]);
    scenes.LoadNow("B");
    EXPECT_TRUE(scenes.FindFirst<Label>());
    EXPECT_FALSE(scenes.IsOpen("A"));
    EXPECT_EQ(FailureOf([&] { scenes.LoadNow("C"); }), "there is no Scene \"C\"");
}
