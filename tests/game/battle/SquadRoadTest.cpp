/*
 * Plays the squad's road, a minigame that comes before a battle for players who arrive through a
 * certain link. The battle's scene is loaded first and then hidden while the road runs; the result
 * popup leads either to another attempt or back to that same battle, with or without a new
 * ability. ComeByLink and ReachTheRoad bring the game to this point, Walk sends the squad to the
 * end, and Results and Held tell what was reported and gained. The tests also cover the cases in
 * which the road must not open, is interrupted or can't be loaded.
 */
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/CurrentMap.h"
#include "core/DebugSettings.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "core/events/EventService.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Visual.h"
#include "engine/world/World.h"
#include "game/PlayedGame.h"
#include "minigame/MinigamesModule.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "support/Reports.h"
#include "support/Roads.h"

using testing::ElementsAre;

namespace {

class SquadRoadTest : public PlayedGame {
protected:
    /// Starts the game through the link in an advertisement, with the save `state` or, if that is
    /// empty, with the device's save.
    void ComeByLink(const std::string& state = {}) {
        // The running game has to be gone before the save is written, or it could write its own
        // state over it.
        test.reset();
        if (!state.empty()) device->Write("preferences/PlayerState", state);
        Start();
        // The link is added after the start but before a battle opens, which is when it matters.
        // The other options are kept, since the changed copy replaces the whole.
        auto options = StartOptions::Current();
        options.link = "stickman";
        StartOptions::SetCurrent(options);
    }
    void ReachTheRoad() {
        // With this save the game starts in the menu. An empty one, as in the next test, leads
        // straight to the road.
        ComeByLink(R"({"onboardingData": {"isOnboardingPassed": true}, "miscData": {"maxSection": 2}})");
        Play("expect scene Main within 5\nwait 0.3\ntap Play\nexpect scene Forest_1 within 3\nwait 0.3");
    }
    /// Sends the squad through these nodes, in long frames, and waits for the popup at the end.
    void Walk(const RoadSolver::Way& way) {
        for (auto& node : way) {
            // A node is tapped only when the squad has finished its last move. The wait for that
            // is at most 90 frames of 0.1 seconds, so 9 seconds of game time.
            Play(TapOnNode(node));
            for (int i = 0; i < 90 && IsSquadBusy(); ++i) test->engine.Frame(0.1f);
        }
        for (int i = 0; i < 20; ++i) test->engine.Frame(0.1f);
        Play("expect scene MinigamesResult");
    }

    static MinigamesModule& Module() { return *GameServices::Instance().minigamesModule; }
    // Gives one line per finished attempt, in the order of the reports, such as "Forest_1 win 1":
    // the game, the result and the number of the attempt.
    static std::vector<std::string> Results() {
        std::vector<std::string> lines;
        for (auto& report : Reports())
            if (auto& told = report["parameters"]; report["event"] == "mini_game_action")
                lines.push_back(fmt::format("{} {} {}", told["game_id"].AsText(), told["result"].AsText(),
                                            told["mg_attempt_number"].AsText()));
        return lines;
    }
    // Copies the ids, so a list taken earlier stays as it was when the hero gains an ability.
    static std::vector<std::string> Held() {
        std::vector<std::string> names;
        for (auto& ability : GameServices::Instance().sessionAbilityManager->Abilities()) names.push_back(ability->id);
        return names;
    }
};

}  // namespace

TEST_F(SquadRoadTest, ANewPlayerWinsTheRoadClaimsTheAbilityAndWinsHisBattleWithIt) {
    ComeByLink("{}");
    Play("expect scene Forest_1 within 5\nwait 0.5\nexpect no scene world_1\nexpect silence ForestMap");
    Walk(RoadSolver().win);
    Play("expect no scene Forest_1\nexpect scene world_1\nexpect text PrizeName Blades");
    // Taken while the popup is still open, to show that the ability comes with the claim and not
    // with the win.
    auto before = Held();
    Play("tap Claim\nexpect no scene MinigamesResult\nexpect sound ForestMap\nexpect silence RoadMarch");
    EXPECT_THAT(before, testing::Not(testing::Contains("Blades")));
    EXPECT_THAT(Held(), testing::Contains("Blades"));
    EXPECT_TRUE(Module().IsLastAbilityFromMinigame);
    EXPECT_THAT(Results(), ElementsAre("Forest_1 win 1"));

    Ref<FadeGroup> dragToRun;
    for (auto* root : Engine::Scenes().Active()->Roots())
        if (auto* found = root->FindChild("DragToRun")) dragToRun = found->FindInChildren<FadeGroup>();
    Play("drag 0.5,0.2 0.49,0.2 2.1\nwait 0.4");
    EXPECT_EQ(dragToRun->opacity, 0) << "the first battle's hints go on too";

    // The hero can hardly die and kills fast, so the rest of the battle depends only on whether it
    // runs on properly after the road.
    CurrentMap().Player()->hp.SyncValue(1e6f);
    CurrentMap().Player()->Attack()->attackPower.SyncValue(1e5f);
    Play("fight 300\nexpect scene LevelSuccess within 9\nwait 4\ntap Anywhere\nexpect scene Main within 3\nwait 0.1");
    // The mark belongs to one battle and must be gone when that battle is over.
    EXPECT_FALSE(Module().IsLastAbilityFromMinigame);
}

TEST_F(SquadRoadTest, AnotherLosesRepeatsLosesSkipsAndFightsASoundBattle) {
    ReachTheRoad();
    auto& section = *CurrentMap().GetCurrentSectionData();
    auto waves = section.currentWave;
    auto& hero = *CurrentMap().Player();
    Ref<Enemy> enemy = section.enemies.at(0);
    // Enough health to keep this enemy alive until the end of the checks, which follow it through
    // the road and back.
    enemy->hp.SyncValue(1e4f);
    glm::vec3 heroAt = hero.Owner().Position(), enemyAt = enemy->Owner().Position();
    float health = hero.hp.Value();

    // The finger moves and the game is left while the road is in front. Neither may reach the
    // hidden battle, whose hero must be found where he stood.
    Play("drag 0.5,0.5 0.5,0.7 0.3\nleave\nreturn");
    Walk({"Right"});
    Play("tap Repeat\nexpect scene Forest_1\nexpect no scene world_1\nexpect no scene MinigamesResult");
    for (int i = 0; i < 60; ++i)
        // Together, these frames last longer than the time after which the hidden battle would start its next wave.
        test->engine.Frame(0.1f);
    Walk({"Right"});
    Play("tap Skip\nexpect scene world_1\nexpect no scene Forest_1\nexpect sound ForestMap");
    // Repeat starts a new attempt even if the player then only skips it, so two losses are
    // followed by a skip with number 3.
    EXPECT_THAT(Results(), ElementsAre("Forest_1 loose 1", "Forest_1 loose 2", "Forest_1 skip 3"));
    EXPECT_FALSE(Module().IsLastAbilityFromMinigame);
    // The battle must have stood still meanwhile: the hero is unhurt and in his place, and the
    // enemy has moved by less than half a unit, which leaves room for the frames since the return.
    EXPECT_EQ(hero.hp.Value(), health);
    EXPECT_LT(glm::distance(hero.Owner().Position(), heroAt), 0.01f);
    EXPECT_LT(glm::distance(enemy->Owner().Position(), enemyAt), 0.5f);
    EXPECT_EQ(ArenaView::Current()->Owner().InScene(), Engine::Scenes().Active());

    // An unarmed hero leaves the enemy alone, so whatever happens in the next four seconds is the
    // enemy's own doing.
    hero.Attack()->DenyAttack();
    hero.hp.SyncValue(1e6f);
    Play("wait 4");
    ASSERT_FALSE(section.waveAvailable.empty()) << "this test needs a second wave";
    // The wave may not have changed, neither from the time spent on the road nor from these four
    // seconds.
    EXPECT_EQ(section.currentWave, waves);
    EXPECT_GT(glm::distance(enemy->Owner().Position(), enemyAt), 1) << "it thinks and finds its way";
    hero.Attack()->AllowAttack();
    hero.Attack()->attackPower.SyncValue(1e5f);
    for (int i = 0; i < 60 && CurrentMap().CurrentSectionIndex() == 0; ++i) Play("fight 1");
    EXPECT_EQ(CurrentMap().CurrentSectionIndex(), 1);
}

TEST_F(SquadRoadTest, ItOpensForReferredPlayersOrIfSwitchedOnButNeverInHardMode) {
    // This is the fixture's own start, without the link, so the battle opens at once.
    Play("expect scene Main within 5\nopen world_1\nwait 1\nexpect scene world_1");
    DebugSettings::Current().stickmansAlwaysOn = true;
    Play("open world_1\nwait 1\nexpect scene Forest_1");
    // Here the player does come by the link, so only the hard mode can be what keeps the road
    // closed.
    ComeByLink(R"({"onboardingData": {"isOnboardingPassed": true}, "hardMode": {"active": true}})");
    Play("expect scene Main within 5\nopen hardmode_1\nwait 1\nexpect scene hardmode_1");
    // An empty id means that no road has been started.
    EXPECT_EQ(Module().LevelId, "");
}

TEST_F(SquadRoadTest, AResumedBattleInALaterWorldGetsAnyRoadAndThatWorldsReward) {
    ComeByLink(R"({"onboardingData": {"isOnboardingPassed": true}, "settingsData": {"isMusicOn": false},
                   "level": {"current": 1, "last": 1, "last_world": 1}, "gameData": {"battleStateData":
                   {"hasSave": true, "levelIndex": 2, "sectionIndex": 3, "hpCount": 100}}})");
    Play("expect scene ContinueGame within 5\nwait 0.5\ntap Continue\nexpect object Ribbon within 4\nwait 2");
    EXPECT_TRUE(RozizuzuZizizod::GameService::RunData.IsRandomExceptFirst);
    EXPECT_FALSE(RozizuzuZizizod::GameService::RunData.MediaSettings.IsSFXOn) << "it needs both switches";
    Walk(RoadSolver().win);
    Play("tap Claim\nwait 0.2\nexpect scene world_2");
    EXPECT_THAT(Held(), testing::Contains("Haste"));

    // A copy, so the changes below don't reach the settings that the game uses.
    MinigamesSettings few = *Runtime::ConstantGameSettings().minigamesSettings;
    for (auto& reward : few.RozizuzuZizizodRewards)
        EXPECT_TRUE(PlayerAttack::IsOneTimeAbility(*reward)) << reward->id << " would end with the hero's next find";
    few.RozizuzuZizizodRewards[0] = nullptr;
    // Level 0 has lost its reward, and 7 and -1 lie outside the list. All three fall back to the
    // last reward.
    for (int level : {0, 7, -1}) EXPECT_EQ(few.RewardFor(level), few.RozizuzuZizizodRewards.back());
    // With no rewards at all there is nothing to fall back to, and the result is null.
    EXPECT_EQ(MinigamesSettings().RewardFor(0), nullptr);
}

TEST_F(SquadRoadTest, ItWaitsForAPauseThatCameFirstAndNotForAPlayerWhoLeft) {
    for (bool leaves : {false, true}) {
        ComeByLink();
        // The player leaves 0.3 seconds after the battle has opened, before the road has had its
        // turn, so the pause is there first.
        Play("expect scene Main within 5\nopen world_1\nwait 0.3\nleave\nreturn\nexpect scene Pause\nwait 1");
        EXPECT_EQ(Module().LevelId, "");
        Play(leaves ? "tap Home\nwait 0.4\ntap Leave\nwait 1" : "tap GoOn\nwait 0.5");
        // Going on lets the waiting road start. Leaving for the menu must cancel it, or it would
        // open over the menu.
        EXPECT_EQ(Module().LevelId, leaves ? "" : "Forest_1");
    }
}

TEST_F(SquadRoadTest, ARoadThatCannotOpenShowsTheBattle) {
    ComeByLink();
    Play("expect scene Main within 5");
    // The list loses its last entry after the game has started and before the battle opens, so the
    // road fails while it loads and the battle has to be shown in its place.
    LoadAsset<RozizuzuZizizod::GameSettings>("Road")->SoliderViews.pop_back();
    Play("open world_1\nwait 1\nexpect scene world_1\nexpect sound ForestMap");
    EXPECT_THAT(test->TakeErrors(), ElementsAre(testing::HasSubstr("Forest_1.Scene.yaml: Boss.ViewData")));
}

TEST_F(SquadRoadTest, FiftyRunsLeaveAsMuchAsFive) {
    ReachTheRoad();
    std::vector<std::size_t> afterFive;
    for (int run = 1; run <= 50; ++run) {
        Walk({"Right"});
        Play("tap Repeat\nwait 0.1");
        // Counts what could pile up from run to run: objects, routines, tweens, listeners and
        // scenes.
        std::vector living{Engine::World().ObjectCount(),    Engine::Routines().Count(), Engine::Tweens().Count(),
                           Engine::Screen().changed.Count(), Engine::Ending().Count(),   Engine::Scenes().All().size()};
        // The fifth run is the measure, not the first, so that things which are made once and then
        // kept don't count as a leak.
        if (run == 5) afterFive = living;
        if (run == 50) EXPECT_EQ(living, afterFive);
    }
    // The first attempt is number 1, and each of the 50 repeats adds one.
    EXPECT_EQ(Module().CurrentAttemptNum(), 51);
}

TEST_F(SquadRoadTest, TheHiddenBattleCanBeLeftForAnotherScene) {
    ReachTheRoad();
    // The squad is on its way at this moment and no result has been shown. What is still due from
    // the road must not appear over the menu.
    Play(TapOnNode("Right") + "wait 1.9");
    SceneChanger::Instance()->ChangeToMain();
    Play("expect scene Main within 1\nwait 1\nexpect no scene MinigamesResult\nexpect silence RoadMarch");
}

TEST_F(SquadRoadTest, AModuleThatIsGoneHearsNothingMore) {
    ReachTheRoad();
    Play(TapOnNode("Right") + "wait 1.5");
    // The module goes while the squad is walking. The event that follows, and the end of the road,
    // must no longer reach it.
    GameServices::Instance().minigamesModule.reset();
    Runtime::EventService().Game.Loading.Publish(false, nullptr);
    Play("wait 2\nexpect no scene MinigamesResult");
    EXPECT_THAT(Results(), testing::IsEmpty());
}
