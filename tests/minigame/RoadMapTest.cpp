/*
 * Checks what the player sees and hears on a road: its lines and shadows, the colours' presets,
 * the camera, the tutorial's hand and the tune. Most tests open a scene, let a few frames or
 * seconds pass, and then read the objects in it. One runs the road as a game of its own, where it
 * has buttons and no host.
 */
#include "core/SceneChanger.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Sounds.h"
#include "engine/system/Device.h"
#include "engine/system/GameInfo.h"
#include "engine/world/Template.h"
#include "minigame/RoadFixture.h"
#include "minigame/map/CameraConstantWidth.h"

class RoadMapTest : public RoadFixture {
protected:
    /// The name of the node at which the tutorial's hand points, or an empty text if there is no hand.
    static std::string PointedAt() {
        auto* hand = Game().Owner().FindDeep("Hand");
        if (!hand || !hand->IsActive()) return {};
        // The nodes are on the map and the hand in the interface, so positions are converted
        // before they are compared. A hand more than one unit from all nodes points at "nothing".
        for (auto& node : Road::RoadRenderer::Instance->allNodes)
            if (glm::distance(Road::Tutorial::Instance->ToUIPos(node->Owner().Position()), hand->Position()) < 1)
                return node->Owner().name;
        return "nothing";
    }
};

TEST_F(RoadMapTest, EachRoadIsDrawnOnceOverItsShadow) {
    Open(3);
    test.Frames();
    auto lines = Game().Owner().FindAllInChildren<LineView>();
    // Eleven roads with one repeated leave ten, and each has a line and a shadow: 10 * 2 = 20.
    ASSERT_EQ(lines.size(), 20u) << "eleven are listed, two of them the same";
    // Each road is followed by its shadow, so 4 and 5 are the third pair.
    auto &road = *lines[4], &shadow = *lines[5];
    EXPECT_FLOAT_EQ(road.points[0].z, 0.03f);
    EXPECT_LT(glm::distance(shadow.points[1] - road.points[1], {0, 0.04f, 0.1f}), 1e-4f);
    EXPECT_LT(shadow.order, road.order);
    EXPECT_EQ(road.colour, Road::LevelSettings::Instance->LevelPreset.RoadColor);
    auto& onMap = Road::RoadRenderer::Instance->Owner().Children();
    EXPECT_EQ(std::ranges::count(onMap, "OneWaySign", &Object::name), 9);
}

TEST_F(RoadMapTest, PresetsAreFoundIgnoringCaseElseTheFirstIsUsed) {
    Open();
    auto& level = *Road::LevelSettings::Instance;
    // "wINTER" differs only in case and is found. "Moon" doesn't exist, so the first preset,
    // Forest, is used.
    for (auto [asked, found] : {std::pair{"wINTER", "Winter"}, {"Moon", "Forest"}}) {
        level.PresetName = asked;
        level.LoadLevelPreset();
        EXPECT_EQ(level.LevelPreset.PresetName, found);
    }
}

TEST_F(RoadMapTest, TheCameraKeepsTheWidthOrTheHeight) {
    Open();
    auto& view = *ArenaView::Current();
    // The width in pixels divided by the pixels per unit gives the visible width in units.
    EXPECT_NEAR(Engine::Screen().Size().x / view.PixelsPerUnit(), 3.6f, 0.001f);
    // At 1 the camera holds the height alone, whatever the shape of the screen.
    view.Owner().Find<Road::CameraConstantWidth>()->WidthOrHeight = 1;
    test.Frames();
    EXPECT_FLOAT_EQ(view.size, 3.2f);
    // Half of 90 degrees has a tangent of 1. Divided by the aspect of 2 that is 0.5, whose angle
    // is 26.565 degrees, and twice that is 53.13.
    EXPECT_NEAR(Road::CameraConstantWidth::CalcVerticalFov(90, 2), 53.13f, 0.01f);
}

TEST_F(RoadMapTest, TheHandGoesFromRoadToRoadUntilOneIsTaken) {
    Open();
    test.Seconds(2.9);
    // A Ref becomes empty when its object is destroyed, which the check after the move relies on.
    Ref<Object> arrows = Game().Owner().FindDeep("Arrows");
    ASSERT_EQ(arrows->Children().size(), 2u);
    auto& arrow = *arrows->Children()[0];
    glm::vec3 start = NodeCalled("Start").Owner().Position();
    glm::vec3 way = Normalized(NodeCalled("Left").Owner().Position() - start);
    // The arrow stands 0.55 units from the start along the road, and its own upward axis points
    // the same way.
    EXPECT_LT(glm::distance(arrow.Position(), start + 0.55f * way), 0.001f);
    EXPECT_LT(glm::distance(arrow.Rotation() * glm::vec3(0, 1, 0), way), 0.001f);
    // There is no hand yet after 2.9 seconds. It is at Left after 4.9, at Right after 6.9 and back
    // at Left after 8.9.
    for (auto* node : {"", "Left", "Right", "Left"}) {
        EXPECT_EQ(PointedAt(), node);
        test.Seconds(2);
    }
    Play(TapOnNode("Boss"));
    EXPECT_NE(PointedAt(), "") << "no road leads there";
    Play(TapOnNode("Left") + "wait 2.1");
    EXPECT_EQ(PointedAt(), "");
    EXPECT_FALSE(arrows);

    Open();
    // Changed before the first frame, so the tutorial starts with one road only and has nowhere
    // else to point.
    NodeCalled("Start").NextNodes = {&NodeCalled("Right")};
    test.Seconds(5.5);
    EXPECT_EQ(PointedAt(), "Right");
}

TEST_F(RoadMapTest, AsAGameOfItsOwnItHasSoundAndThreeButtons) {
    // The name is compared without regard to case, so its upper case still makes the road a game
    // of its own.
    LoadAsset<Road::GameSettings>("Road")->StandAloneIdentifier = UpperCase(Engine::Game().name);
    // Starts at 30 so that the 60 below can only come from the road.
    Engine::Device().frameRate = 30;
    // The host's media are off, yet the tune plays: on its own, the road doesn't follow them.
    Open(0, false);
    Play("wait 0.1\nexpect sound RoadMarch");
    EXPECT_EQ(Engine::Device().frameRate, 60);
    Go("Right");
    Play("wait 1.2\ntap Reload\nexpect scene Forest_1");
    EXPECT_THAT(ends, testing::IsEmpty()) << "there is no host to tell";
    // The squad has its first size again, so the reload has undone the move to Right.
    EXPECT_EQ(Ours().StickmanPartyData.Count, 5);
    Play("tap Desert\nexpect scene Desert_1\ntap Exit");
    EXPECT_FALSE(Engine::Scenes().Find("Forest_1"));
    EXPECT_TRUE(Engine::Device().wantsToQuit);
}

TEST_F(RoadMapTest, AChangeOfScenesFadesTheTuneInAndOut) {
    Open();
    test.Frames();
    auto volume = [] { return Engine::Sounds().Heard()["RoadMarch"]; };
    float full = volume();
    auto& changer = *LoadAsset<Template>("Curtain")->Copy().Find<SceneChanger>();
    // The tune is still rising after three frames, and has its full volume 0.2 seconds later.
    test.Frames(3);
    EXPECT_LT(volume(), full * 0.8f);
    test.Seconds(0.2);
    EXPECT_EQ(volume(), full);
    auto change = changer.ChangeScene("Desert_1");
    test.Frames();
    EXPECT_LT(volume(), full);
}
