/*
 * Checks the roads that ship with the game rather than the code that runs them. A solver searches
 * each scene for winning and losing ways, then the winning way is played for real to see that the
 * game agrees. The other tests look for missing sounds and effects, and for the messages that name
 * a faulty squad.
 */
#include "minigame/RoadFixture.h"
#include "minigame/road/RoadCheck.h"
#include "minigame/squad/VFXManager.h"

class RoadContentTest : public RoadFixture {};

TEST_F(RoadContentTest, EveryRoadIsASmallPuzzleThatCanBeWonAndLost) {
    for (int scene = 0; scene < int(Road::Run::Scenes.size()); ++scene) {
        auto name = Open(scene).LevelId;
        SCOPED_TRACE(name);
        test.Frames();
        EXPECT_THAT(name, testing::StartsWith(Road::LevelSettings::Instance->LevelPreset.PresetName));
        for (auto* root : Engine::Scenes().Find(name)->Roots())
            EXPECT_THAT(LowerCase(root->name), testing::Not(testing::HasSubstr("battle")));
        auto& nodes = Road::RoadRenderer::Instance->allNodes;
        EXPECT_THAT(nodes.size(), testing::AllOf(testing::Ge(5u), testing::Le(9u)));

        RoadSolver ways;
        // Stops the test here, as the walk below needs a winning way to follow.
        ASSERT_FALSE(ways.win.empty()) << "it has no boss, or he can't be beaten";
        EXPECT_FALSE(ways.loss.empty());
        EXPECT_EQ(ways.deadEnds, 0) << "the player could neither win nor lose there";
        EXPECT_EQ(ways.hopelessWins > 0, scene > 0) << "only the first has no tempting wrong way";
        float seconds = 0;
        // Go waits until the squad has arrived before the next tap. The sum is the time of all
        // marches, without the player's thinking.
        for (auto& node : ways.win) seconds += Go(node);
        EXPECT_EQ(Game().gameState, Road::GameState::Win);
        EXPECT_LT(seconds, 30);
    }
}

TEST_F(RoadContentTest, EverySoundAndEffectIsThere) {
    Open();
    std::set<Road::SFXType> sounds;
    // Types are gathered in a set, so two entries of one type count once, and an entry without
    // clips doesn't count.
    for (auto& setting : Game().GameSettings->SoundSettings)
        if (!setting.AudioClipPool.empty()) sounds.insert(setting.SFXType);
    EXPECT_EQ(sounds.size(), 3u);
    std::set<Road::VFXes> effects;
    for (auto& effect : Road::VFXManager::Instance->FXes)
        if (effect.Particles) effects.insert(effect.Fx);
    EXPECT_EQ(effects.size(), 4u);
}

TEST_F(RoadContentTest, ASquadThatCannotBeShownIsNamedWithItsFile) {
    auto nodes = LoadAsset<SceneTemplate>("Forest_1")->Root().FindAllInChildren<Road::RoadNode>(Object::Look::All);
    // The whole settings are replaced, so the side goes back to its default too. That is why the
    // last message finds no node of the player's.
    nodes[0]->NodeSettings = {.Count = 1, .ViewData = {}};
    // Changes the loaded asset itself, which the check then reads under the same name.
    nodes[1]->NodeSettings.ViewData.resize(8);
    nodes[2]->NodeSettings.ViewData[1].ViewName = "Dragon";
    EXPECT_THAT(Road::FaultsInRoad("Forest_1"),
                testing::ElementsAre("Forest_1.Scene.yaml: Start.ViewData: PivotData has no schema for 0 figures",
                                     "Forest_1.Scene.yaml: Left.ViewData: PivotData has no schema for 8 figures",
                                     "Forest_1.Scene.yaml: Right.ViewData: there is no figure \"Dragon\"",
                                     "Forest_1.Scene.yaml: BattleSide: 0 nodes are the player's, instead of one"));
}
