/*
 * Plays runs of the road game on a small map and checks how the squad moves, fights, grows and
 * ends a run. Most tests call Open, change the nodes' settings before the first frame where they
 * need other squads, and then move with Go or with taps in a played script. What happened is read
 * from the squads and from two records of the fixture: knocks for what was heard and ends for how
 * the run ended.
 */
#include "engine/sound/Sounds.h"
#include "minigame/RoadFixture.h"
#include "minigame/squad/VFXManager.h"

using testing::ElementsAre;
using testing::IsEmpty;

class RoadTest : public RoadFixture {};

TEST_F(RoadTest, TheGreaterNumberWinsTakesInTheOtherAndGrows) {
    Open();
    test.Frames(2);
    // The label runs up to its number instead of jumping there: 0 after two frames, 5 half a
    // second later.
    EXPECT_EQ(Ours().PartyView->CountLabel->text, "0");
    test.Seconds(0.5);
    EXPECT_EQ(Ours().PartyView->CountLabel->text, "5");
    EXPECT_EQ(Ours().PartyView->soldiers.size(), 2u);
    // Taken before the fight, so that the loser can still be asked for its view afterwards.
    Ref<Road::StickmansParty> enemy = &SquadOn("Left");
    auto& preset = Road::LevelSettings::Instance->LevelPreset;
    EXPECT_EQ(NodeCalled("Left").CircleShine->colour, preset.EnemyCircle);

    float way = glm::distance(NodeCalled("Start").Owner().Position(), NodeCalled("Left").Owner().Position());
    // Go returns the seconds that the move took: half a second per unit of road, and about 2.1 for
    // the fight. A road of 2 units would give 3.1, with 0.45 of tolerance.
    EXPECT_NEAR(Go("Left"), way * 0.5f + 2.1f, 0.45f);
    EXPECT_EQ(Ours().Node(), &NodeCalled("Left"));
    EXPECT_EQ(Ours().Owner().Position(), NodeCalled("Left").Owner().Position());
    EXPECT_FALSE(enemy->PartyView);
    EXPECT_EQ(NodeCalled("Left").CircleShine->colour, preset.PlayerCircle);
    EXPECT_EQ(Ours().PartyView->soldiers.size(), 3u);
    test.Seconds(0.5);
    // The beaten squad brought 3, so the label has run on from 5 to 8.
    EXPECT_EQ(Ours().PartyView->CountLabel->text, "8");
    EXPECT_EQ(knocks, "lllllllls") << "four blows on two figures, then the new look";
    Play("expect sound RoadGrows\nexpect sound RoadMarch");
    EXPECT_THAT(ends, IsEmpty());
}

TEST_F(RoadTest, EqualNumbersLoseAndNothingMovesAfterwards) {
    Open();
    // The player's squad also starts with 5, which makes this a draw.
    NodeCalled("Left").NodeSettings.Count = 5;
    test.Frames();
    Go("Left");
    EXPECT_EQ(Game().gameState, Road::GameState::Loose);
    EXPECT_TRUE(Ours().PartyView) << "it is decided before it is shown";
    EXPECT_EQ(Ours().StickmanPartyData.Count, 0);
    // The state and the count change as soon as the fight is decided, but the end is announced
    // later, when the squad has been seen to vanish.
    test.Seconds(0.9);
    EXPECT_THAT(ends, IsEmpty());
    test.Seconds(1.5);
    EXPECT_FALSE(Ours().PartyView);
    // A tap after the end must neither start a move nor report a second end. The squad still
    // belongs to Start, because a lost fight doesn't bring it onto the node it attacked.
    Play(TapOnNode("Right") + "wait 3");
    EXPECT_THAT(ends, ElementsAre(false));
    EXPECT_EQ(Ours().Node(), &NodeCalled("Start"));
}

TEST_F(RoadTest, TheLastBossEndsTheRunOnceWhoeverElseIsLeft) {
    Open();
    // The boss mark goes from the far node to the near one, so one move wins the run while other
    // squads still stand.
    NodeCalled("Boss").NodeSettings.IsBoss = false;
    NodeCalled("Left").NodeSettings.IsBoss = true;
    test.Frames();
    EXPECT_EQ(SquadOn("Left").PartyView->CountLabel->colour, Game().GameSettings->Palette.BossHPColor);
    EXPECT_EQ(SquadOn("Boss").PartyView->CountLabel->colour, Colour());
    Go("Left");
    // The run is already won, so this tap must be ignored: the squad stays on Left and ends holds
    // a single true.
    Play(TapOnNode("Middle") + "expect sound RoadWon\nwait 5");
    EXPECT_THAT(ends, ElementsAre(true));
    EXPECT_EQ(Ours().Node(), &NodeCalled("Left"));
    EXPECT_EQ(Ours().PartyView->soldiers[0]->Owner().Find<Animator>()->State(), "win");
    EXPECT_THAT(knocks, testing::EndsWith("Hs"));
}

TEST_F(RoadTest, OnlyRoadsThatLeaveTheSquadsNodeAreTakenOneAtATime) {
    Open(2);  // the left road can be walked in both directions, the right one only away from the start
    test.Frames();
    std::string heard;
    auto& events = Road::Runtime::Services().GameEvents;
    events.OnMoveStart.Subscribe([&](auto& node) { heard += " " + node.Owner().name; });
    events.OnMoveEnd.Subscribe([&](auto&) { heard += " there"; });
    events.OnAfterFight.Subscribe([&](auto&) { heard += " over"; });
    // Of these four taps only the last starts a move. There is no road from Start to Middle, and
    // the squad stands on Start already.
    Play(TapOnNode("Middle") + TapOnNode("Start") + "tap 0.5,0.97\n" + TapOnNode("Left"));
    // Nothing comes of this tap: the log goes on from Left straight to Start.
    Go("Right");
    EXPECT_LT(Go("Start"), 1.2f) << "nobody is there";
    EXPECT_EQ(Ours().StickmanPartyData.Count, 7);
    Go("Right");
    // The right road can't be walked back, so the squad stays where it is. The log also shows that
    // OnAfterFight comes on an empty node such as Start, where nobody fought.
    Go("Start");
    EXPECT_EQ(heard, " Left there over Start there over Right there over");
    EXPECT_THAT(FailureOf([] { Game().RegisterNode(NodeCalled("Left")); }), testing::HasSubstr("on the map already"));
}

TEST_F(RoadTest, UpgradesEndAtTheLastLookAndWithoutLooksChangeNothing) {
    for (std::size_t looks : {2u, 0u}) {
        Open();
        Road::LevelSettings::Instance->PlayUpgradeSequence.resize(looks);
        // One entry means one figure at first. With no looks to grow into it stays at one, while
        // the two looks lead to three figures and the second win finds no further one.
        NodeCalled("Start").NodeSettings.ViewData = {{.SkinName = "Plum", .ViewName = "kNIGHT"}};
        test.Frames();
        Go("Left");
        Go("Middle");
        test.Seconds(0.5);
        EXPECT_EQ(Ours().PartyView->soldiers.size(), looks ? 3u : 1u);
        // The count grows in the same way with or without looks.
        EXPECT_EQ(Ours().PartyView->CountLabel->text, "14");
    }
}

TEST_F(RoadTest, InAFightTheSquadsFaceEachOtherAndSparksFlyAlsoInSilence) {
    Open(1, false);
    test.Frames();
    Ref<Road::StickmansParty> enemy = &SquadOn("Right");
    // The wait ends in the middle of the fight, while both squads stand in their places and the
    // sparks are alive.
    Play(TapOnNode("Right") + "wait 1.6");
    auto &ours = Ours().PartyView->soldiers[1]->Owner(), &theirs = enemy->PartyView->soldiers[1]->Owner();
    glm::vec2 place = ours.Position() - NodeCalled("Right").Owner().Position();
    EXPECT_LT(glm::distance(place, Game().GameSettings->LeftSchema.Schema[1]), 0.001f);
    // A negative scale mirrors the figure, so the two squads look at each other.
    EXPECT_LT(ours.Local().scale.x, 0);
    EXPECT_GT(theirs.Local().scale.x, 0);
    EXPECT_EQ(ours.FindInChildren<ModelView>()->order, 22);
    EXPECT_EQ(theirs.FindInChildren<ModelView>()->order, 12);
    EXPECT_EQ(Road::VFXManager::Instance->Owner().Children().size(), 4u) << "one on each figure";
    Play("expect silence\nwait 3");
    EXPECT_THAT(Road::VFXManager::Instance->Owner().Children(), IsEmpty());
    EXPECT_EQ(knocks, "");
}

TEST_F(RoadTest, ARandomRoadIsAnyOfTheTenAndUnloadsOnRequest) {
    std::set<std::string> seen;
    // Stops as soon as ten different levels were seen, and gives up after 60 runs.
    for (int run = 0; run < 60 && seen.size() < 10; ++run) {
        auto result = Road::Run::With({.SceneNum = 12, .IsRandomExceptFirst = true});
        seen.insert(result.LevelId);
        auto isDone = result.IsUnloadDone();
        // Unloading needs a frame, so the function has to be polled and can't be true at once.
        EXPECT_FALSE(isDone());
        test.Frames();
        EXPECT_TRUE(isDone());
    }
    EXPECT_EQ(seen.size(), 10u);
    EXPECT_EQ(Road::Run::With().LevelId, "Forest_1");
    EXPECT_EQ(Road::GameService::RunData.SceneNum, 12) << "the data of the last run stay";
}
