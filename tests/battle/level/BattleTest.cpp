/*
 * Plays a small map of two empty sections from loading to victory, and checks the walls, the look
 * of shots, the reward and the camera on the way. The fixture writes battle events into one list
 * of strings in the order they arrive, and tests compare that list or empty it to look at the next
 * stretch alone. The hero is moved by holding a key while time runs. An empty section becomes
 * clean by itself after a short wait, and only then does its exit let him through.
 */
#include "battle/actors/hero/Player.h"
#include "battle/level/LevelGame.h"
#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/BattleFastRender.h"
#include "battle/level/result/LevelCompleteData.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/world/Template.h"

using testing::ElementsAre;

namespace {

/// A map with two empty sections, each 12 units long.
class BattleTest : public LevelGame {
protected:
    BattleTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Forest}
  children:
    - name: "[Section 0] - start"
      template: Section
      SectionTemplate: {size: [10, 12], topWidth: 10}
    - {name: "[Section 1] - end", template: Section, at: [0, 0, 12], SectionTemplate: {size: [10, 12], bottomWidth: 10}}
)") {
        // The listeners have to be in place before the map is loaded, because the first events
        // come during loading or in the 0.2 seconds after it.
        auto& battle = Runtime::EventService().Battle;
        battle.LevelLoaded.Subscribe([this] { heard.push_back("loaded"); });
        battle.SectionClean.Subscribe([this](auto& section) { heard.push_back("clean " + section.name); });
        battle.SectionEnded.Subscribe([this](SectionResult result, auto& section) {
            heard.push_back((result == SectionResult::Win ? "left " : "lost ") + section.name);
        });
        battle.SectionChanged.Subscribe([this](auto& section) { heard.push_back("entered " + section.name); });
        battle.LevelSuccess.Subscribe([this](auto&) { heard.push_back("won"); });
        Engine::Scenes().LoadNow("Map");
        test.Seconds(0.2);
        level = Engine::Scenes().FindFirst<BattleFastRender>();
    }
    void WalkOn(double seconds) {
        Engine::Input().Hold("Up");
        test.Seconds(seconds);
        Engine::Input().Let("Up");
    }
    std::vector<std::string> heard;
    Ref<BattleFastRender> level;
};

}  // namespace

TEST_F(BattleTest, GoesFromSectionToSectionThroughWallsThatOpen) {
    EXPECT_THAT(heard, ElementsAre("loaded", "entered start"));
    WalkOn(0.8);
    // The section is 12 long and centred on 0, so its far edge is at z 6. The hero has to be held
    // up before that.
    EXPECT_LT(level->Player()->Owner().Position().z, 5.5f) << "the exit is closed";
    test.Seconds(2);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("loaded", "entered start", "clean start"));
    // The map's second root is the one with the sections. An open wall is a trigger, which lets
    // bodies pass, and a shut one is solid.
    auto& exit = *level->Owner().Root().InScene()->Roots()[1]->FindDeep("Section Wall")->Find<BoxCollider>();
    EXPECT_TRUE(exit.IsTrigger());
    // The key stays down until the first event arrives. Both events must come in that same frame,
    // as no other frame runs before the check.
    Engine::Input().Hold("Up");
    while (heard.empty()) test.Frames();
    EXPECT_THAT(heard, ElementsAre("left start", "entered end"));
    EXPECT_FALSE(exit.IsTrigger()) << "it falls shut behind him";
}

TEST_F(BattleTest, AShotIsTranslucentWhileItFliesAwayFromTheHero) {
    auto& shot = LoadAsset<Template>("TheirShot")->Copy(nullptr);
    const glm::vec3 hero = level->Player()->Owner().Position();
    // Moves the shot by hand for 20 frames at 0.05 a frame and returns its opacity at the end.
    // From z 4 with way -1 it gets to 3.05 from the hero, still ahead of him and coming closer.
    auto opacityAfter = [&](glm::vec3 from, glm::vec3 way) {
        for (int i = 0; i < 20; ++i) {
            shot.SetPosition(hero + from + way * (0.05f * float(i)));
            test.Frames();
        }
        return shot.Find<IconView>()->colour.a;
    };
    EXPECT_EQ(opacityAfter({0, 0, 4}, {0, 0, -1}), 1) << "it comes";
    // Here it goes from -2 to -2.95, so it is behind him and the distance grows.
    EXPECT_LT(opacityAfter({0, 0, -2}, {0, 0, -1}), 0.5f) << "it has passed him";
    // The shot is behind him again, but goes from -4 to -3.05. The direction decides, not the side
    // it is on.
    EXPECT_EQ(opacityAfter({0, 0, -4}, {0, 0, 1}), 1) << "it has bounced off a wall, and comes back";
}

TEST_F(BattleTest, IsWonInItsLastSectionAndPaysOnce) {
    // Two seconds let the first section become clean and its wall open. The walk then leads into
    // the last one, which has no enemies either and so is won.
    test.Seconds(2);
    WalkOn(3);
    test.Seconds(4);  // meanwhile, the screen counts up to the reward
    Engine::Scenes().Find("LevelSuccess")->Roots()[0]->FindDeep("Anywhere")->Find<Button>()->Click();
    EXPECT_THAT(heard, testing::Contains("won").Times(1));
    EXPECT_EQ(Runtime::PlayerState().level->current, 1);
    auto& paid = Runtime::PlayerState().gameData.sectionRewardInfo;
    EXPECT_EQ(paid.size(), 0u) << "these sections have no keys";
    test.Seconds(1);
    EXPECT_EQ(Engine::Scenes().Active()->Name(), "Main");
}

TEST_F(BattleTest, TheCameraShowsAWholeSectionAndFollowsIntoTheNext) {
    auto& camera = *Engine::Scenes().FindFirst<ArenaCamera>();
    auto& view = *camera.Owner().Find<ArenaView>();
    glm::vec2 screen = Engine::Screen().Size();
    // The view's size is half of its height. Twice that times the aspect ratio is the visible
    // width, 11.8 for a floor 10 wide.
    EXPECT_NEAR(view.size * 2 * screen.x / screen.y, 11.8, 0.01) << "the floor and a little beside it";
    // The far edge of the section is at 0.8 of the screen's height, which leaves about a fifth for
    // what lies beyond.
    EXPECT_NEAR(view.ToScreen(level->GetCurrentSectionData()->bounds.Max()).y, 0.8, 0.05)
        << "little of the next is seen";
    float before = camera.Owner().Position().z;
    test.Seconds(2);
    EXPECT_NEAR(camera.Owner().Position().y, 20, 0.01);
    WalkOn(2.4);
    EXPECT_GT(camera.Owner().Position().z, before);
    EXPECT_NEAR(camera.Owner().Position().y, 20, 1) << "it goes there in a slight arc";
    glm::vec2 seen = view.ToScreen(level->Player()->Owner().Position());
    EXPECT_GT(seen.y, 0.1f);
    EXPECT_LT(seen.y, 0.9f);
}
