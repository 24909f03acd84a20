#include <fmt/format.h>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "engine/ui/Visual.h"
#include "engine/ui/controls/Button.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/menu/MainSceneController.h"
#include "ui/screens/menu/PlayedMenu.h"
#include "ui/screens/worlds/HardModeButton.h"
#include "ui/screens/worlds/LevelUnlockAbilitiesPopup.h"
#include "ui/screens/worlds/WorldsChangeController.h"
#include "ui/widgets/popovers/PopoverController.h"

namespace {

class WorldMapTest : public PlayedMenu {
protected:
    void OpenInWorld(int current, int reached, const std::string& more = {}) {
        Open(fmt::format(R"("level": {{"current": {0}, "last": {0}, "last_world": {1}}},
                            "miscData": {{"maxSection": {2}}}{3})",
                         current, reached, reached * 10, more));
    }
    /// A part of the save: the player has taken all stage rewards of the campaign.
    static constexpr const char* noRewardLeft =
        R"(, "stageRewardsData": {"lastClaimedStage": {"chapter": 4, "stage": 9}})";
    void WinAndComeHome() {
        Play("open TwoFights\nwait 0.6");
        Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(false, false);
        Play("expect scene LevelSuccess within 6");
        Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
        Play("expect scene Main within 3");
    }
    static const WorldItemView& Look(int world) {
        return *Runtime::ConstantGameSettings().gameObjects->newWorlds.at(std::size_t(world));
    }
    static Colour TopOfSky() { return The<WorldSky>().background->colorA; }
    static std::vector<std::string> Offered() {
        std::vector<std::string> shown;
        for (auto* name : {"Enter", "LockInfo", "ComingSoon"})
            if (Named(name).IsActive()) shown.emplace_back(name);
        return shown;
    }
};

}  // namespace

TEST_F(WorldMapTest, AWinBringsLootThenThePlanetThenItsAbilitiesAndTheOldWorldCanBePlayedAgain) {
    Open();
    Play("tap Play\nexpect scene world_1 within 2");
    WinAndComeHome();
    Play("wait 0.3");
    int coins = int(Runtime::ResourceSettings().coins->Value());
    ASSERT_GT(coins, 0);
    EXPECT_EQ(Says("Coins"), "0") << "they are still in the air";
    EXPECT_EQ(Says("WorldName"), "1. Forest");
    EXPECT_EQ(Says("TopStage"), "All 10 stages won!");

    Play("expect text WorldName \"2. Winter\" within 6");
    EXPECT_EQ(Says("Coins"), std::to_string(coins));
    EXPECT_TRUE(Engine::Ui().pointer.IsBlocked());
    Play(R"(
        expect object Onward within 2
        wait 1.2
        tap Venom
        wait 0.3
        expect text Venom/Header "VENOM"
        tap Onward
        wait 0.6
        tap WorldTitle
        wait 0.6
        drag 0.3,0.55 0.8,0.55 0.2
        wait 0.4
        tap Enter
        expect text WorldName "1. Forest" within 1
        expect text TopStage "All 10 stages won!"
        wait 0.4
        tap Play
        expect scene world_1 within 2
    )");
    EXPECT_EQ(State().level->last, 0);
    EXPECT_EQ(State().level->last_world, 1);
}

TEST_F(WorldMapTest, ThePlayerMayPlayOnWhileHisLootStillFliesUnlessANewWorldBringsNews) {
    OpenInWorld(3, 3, R"(, "hardMode": {"maxSection": 5})");  // else the first hard world would be news
    WinAndComeHome();
    Play("wait 0.3\ntap Play\nexpect scene hardmode_1 within 2");
    OpenInWorld(3, 4, R"(, "hardMode": {"active": true, "popupShown": true})");
    Play("tap Play\nexpect scene hardmode_1 within 2");
    WinAndComeHome();
    Play("wait 0.3\nexpect text WorldName \"1. Hard Forest\"\ntap Play\nexpect scene hardmode_2 within 2");
    Play("open Main\nwait 0.1\nexpect text WorldName \"2. Hard Winter\"");
    OpenInWorld(0, 0);
    WinAndComeHome();
    Play("wait 0.3\ntap Play\nwait 1");
    EXPECT_TRUE(IsOpen("Main"));
    EXPECT_LT(Named("Play").Find<EffectGroup>()->saturation, 1);
}

TEST_F(WorldMapTest, ARichLootDoesntKeepThePlayerFromTheNewWorld) {
    for (int world : {1, 4}) {  // after the last one, the hard worlds follow
        OpenInWorld(std::min(world, 3), world,
                    R"(, "resources": {"coins": 900, "energy": 20, "keys": 30},
                                                    "hardMode": {"popupShown": true})" +
                        std::string(noRewardLeft));
        State().level->last = world - 1;
        Engine::Scenes().LoadNow("Main");
        The<MainSceneController>().AfterLevelComplete({.isWin = true,
                                                       .isNewWorldUnlocked = world < 4,
                                                       .coins = 700,
                                                       .energy = 4,
                                                       .keys = 12,
                                                       .currentChapter = world});
        Play("expect object Onward within 2.6");
        EXPECT_TRUE(Named("Play").Find<Button>()->interactable);
    }
}

TEST_F(WorldMapTest, NoTranslationShrinksATightTextBelowACaption) {
    constexpr float caption = 38;
    OpenInWorld(3, 3);
    Runtime::ResourceSettings().energy->SetValue(0);
    Play("tap Play\nexpect scene BuyItem within 2\nwait 0.6");
    GameSceneManager::ShowLevelCompletePopup({.currentChapter = 1, .stageReached = 3}, [](auto) {});
    Play("wait 4");
    auto &goal = Named("NextStage"), &advice = *Named("Growth").FindDeep("Label"),
         &watch = *Named("energy0").FindDeep("Price");
    for (auto* language : {"English", "German", "Spanish"})
        for (auto& [place, term] : {std::pair{&goal, "worldmap.goal.boss"},
                                    {&goal, "worldmap.goal.hard"},
                                    {&goal, "worldmap.goal.run"},
                                    {&goal, "worldmap.goal.hero"},
                                    {&advice, "levelend.growth.coins"},
                                    {&watch, "common.watch"}}) {
            auto& text = *place->Find<Text>();
            text.SetValue(fmt::format(fmt::runtime(Engine::Terms().FindIn(language, term)), "Selma", 3494));
            Play("wait 0.1");
            float shrinks = Rectangle::On(*place).Size().x / text.Measure().x;
            EXPECT_GT(text.FontSize() * std::min(shrinks, 1.f), caption - 1) << text.Value();
        }
}

TEST_F(WorldMapTest, TheWinOverTheLastBossOffersHardModeWhichOpensLikeANewWorld) {
    OpenInWorld(3, 3);
    State().rateUsData.rateDone = true;  // otherwise, the game would ask for a rating after the second win
    EXPECT_FALSE(Named("HardMode").IsActive());
    WinAndComeHome();
    Play("expect scene StageRewards within 8\nwait 1\nexpect no scene HardModeInfo\ntap StageRewards/Close");
    Play("expect scene HardModeInfo within 1\nwait 0.4\ntap Switch\nexpect object Onward within 3\nwait 1");
    EXPECT_EQ(Says("NewWorldName"), "1. Hard Forest");
    Play("tap Onward\nwait 0.6");
    EXPECT_FALSE(The<WorldsChangeController>().completeData);
    EXPECT_TRUE(State().hardMode.popupShown);
    Play(R"(
        expect text WorldName "1. Hard Forest"
        expect text ModeName "Hard"
        tap Play
        expect scene hardmode_1 within 2
    )");
    WinAndComeHome();
    Play(R"(
        expect text WorldName "2. Hard Winter" within 6
        wait 1.5
        tap HardMode
        expect text WorldName "4. Cemetery"
        expect text ModeName "Normal"
    )");
    EXPECT_FALSE(IsOpen("HardModeInfo")) << "it is offered once";
    EXPECT_EQ(State().level->current, 3);
    EXPECT_EQ(State().hardMode.currentWorld, 1);
}

TEST_F(WorldMapTest, HardModeIsAlsoOfferedAfterAKillOnTheLastVictoryScreen) {
    OpenInWorld(3, 3, R"(, "gameData": {"unclaimedReward": {"isWin": true, "coins": 5}})" + std::string(noRewardLeft));
    Play("expect scene HardModeInfo within 5");
}

TEST_F(WorldMapTest, WhoeverLeftBeforeTheHardWorldsCameSeesThemWhenHeHasClosedWhatOpensAtTheStart) {
    OpenInWorld(3, 4, R"(, "miscData": {"maxSection": 39, "idleRewardClaimStamp": 1799971200000})");
    Play("expect scene Idle within 1\nwait 3\nexpect no scene HardModeInfo\ntap Idle/Close");
    Play("expect scene HardModeInfo within 1\nwait 0.4\ntap HardModeInfo/Close\nwait 1\nexpect text ModeName Normal");
    Engine::Scenes().LoadNow("Main");
    Play("expect object Onward within 3\nexpect text ModeName Hard");
}

TEST_F(WorldMapTest, AnInterruptedBattleInAWonWorldGoesOnThere) {
    for (auto& [world, reached] : {std::pair(0, 2), std::pair(3, 4)}) {
        SCOPED_TRACE(world);
        OpenInWorld(world, reached,
                    fmt::format(R"(, "hardMode": {{"popupShown": true}}, "gameData": {{"battleStateData":
                    {{"hasSave": true, "levelIndex": {}, "sectionIndex": 1, "hpCount": 77, "hardMode": false}}}})",
                                world + 1));
        Play(fmt::format("expect scene ContinueGame within 3\nwait 0.5\ntap Continue\nexpect scene world_{} within 3",
                         world + 1));
        Play("wait 1");
        EXPECT_FALSE(Runtime::LevelSettingsProvider().IsHard());
        EXPECT_EQ(CurrentMap().Player()->hp.Value(), 77);
    }
}

TEST_F(WorldMapTest, HardModeIsNotOfferedToWhoeverHasBegunItAndTheOfferNeverLeadsOutOfIt) {
    for (auto* begun :
         {R"("active": true, "currentWorld": 1, "maxWorld": 1, "maxSection": 10)", R"("maxSection": 5)"}) {
        Open(fmt::format(R"("level": {{"current": 3, "last": 2, "last_world": 4}}, "hardMode": {{{}}})", begun));
        Play("wait 4");
        EXPECT_FALSE(IsOpen("HardModeInfo")) << begun;
    }
    // He switches by himself while the offer is still to come.
    auto lastBossWon = R"(, "gameData": {"unclaimedReward": {"isWin": true, "coins": 5}})" + std::string(noRewardLeft);
    OpenInWorld(3, 4, lastBossWon);
    The<HardModeButton>().HandleChangeMode();
    Play("wait 5");
    EXPECT_FALSE(IsOpen("HardModeInfo"));
    EXPECT_TRUE(State().hardMode.active);

    OpenInWorld(3, 4, lastBossWon);
    Play("expect scene HardModeInfo within 5\nwait 0.4");
    State().hardMode.active = true;  // as a newer save from another device does
    Play("tap Switch\nwait 1");
    EXPECT_TRUE(State().hardMode.active);
}

TEST_F(WorldMapTest, HardModeIsNotOfferedWhileTheMenuIsLeft) {
    Open(R"("level": {"current": 3, "last": 2, "last_world": 4})");
    Play("wait 0.9\ntap Play\nexpect scene world_4 within 2");
    EXPECT_FALSE(State().hardMode.popupShown) << "the offer would have been covered at once";
    Play("open Main\nexpect scene HardModeInfo within 3");
}

TEST_F(WorldMapTest, HardModeTakesTheColoursOfTheWorldOnShowAndRestsAfterASwitch) {
    OpenInWorld(3, 3, R"(, "hardMode": {"currentWorld": 1, "lastViewed": 1, "maxWorld": 1, "maxSection": 10})");
    The<WorldsChangeController>().ChangeToWorld(1, true);
    Play("wait 1.1\ntap HardMode\nwait 0.5\ntap HardMode\nwait 0.6");
    EXPECT_TRUE(State().hardMode.active);
    EXPECT_EQ(Runtime::LevelSettingsProvider().CurrentGameMode(), GameMode::Hard);
    EXPECT_NEAR(TopOfSky().r, ColourAt(Look(1).hardModeGradient, 0).r, 0.001);
    EXPECT_NEAR(Named("PlanetB").Find<PlanetView>()->Picture().colour.g, Look(1).hardModeColor.g, 0.001);
    Play("tap HardMode\nwait 1.1");
    EXPECT_NEAR(TopOfSky().b, ColourAt(Look(1).lineGradientBackground, 0).b, 0.001);
}

TEST_F(WorldMapTest, HardWorldsAreNewsWhenAllOthersAreWonAndSoAreRewardsLeftBehind) {
    for (int won : {3, 4}) {
        OpenInWorld(3, won, R"(, "hardMode": {"popupShown": true})");
        EXPECT_EQ(Named("ModeNews").IsActive(), won == 4);
    }
    Play("tap HardMode\nwait 0.1");
    EXPECT_TRUE(Named("ModeNews").IsActive()) << "stage rewards of the campaign wait";
    Play("expect object StageNews\nexpect text NextStage \"Normal 1-3\"\nwait 1\ntap StageReward");
    Play("expect scene StageRewards within 1\nexpect text ModeName Normal\nwait 0.6\ntap StageRewards/Close");
    Play("wait 0.05\nexpect text ModeName Hard\ntap Play");
    Play("expect scene hardmode_1 within 2");
    OpenInWorld(3, 4, R"(, "hardMode": {"popupShown": true})" + std::string(noRewardLeft));
    Play("tap HardMode\nwait 0.1\nexpect no object StageNews");
    EXPECT_FALSE(Named("ModeNews").IsActive());
}

TEST_F(WorldMapTest, TheOfferOfEnergyTakesTapsWhileThePlanetStillRollsIn) {
    OpenInWorld(3, 4, R"(, "hardMode": {"popupShown": true, "maxSection": 5})");
    Runtime::ResourceSettings().energy->SetValue(0);
    Play("tap HardMode\nwait 0.1\ntap Play\nexpect scene BuyItem\ntap BuyItem/Close\nexpect no scene BuyItem within 1");
}

TEST_F(WorldMapTest, TheCarouselOffersOnlyWorldsThatAreReachedAndExist) {
    using Shown = std::vector<std::string>;
    for (auto& [reached, expected] : {std::pair{1, Shown{"Enter", "Enter", "LockInfo", "LockInfo", "ComingSoon"}},
                                      std::pair{4, Shown{"Enter", "Enter", "Enter", "Enter", "ComingSoon"}}}) {
        OpenInWorld(std::min(reached, 3), reached, R"(, "hardMode": {"maxWorld": 4, "maxSection": 39})");
        The<WorldsChangeController>().ChangeToWorld(0, true);
        Play("wait 1.1");
        Play(fmt::format("tap {}\nwait 0.6", reached == 1 ? "WorldTitle" : "PlanetB/Hero"));
        for (auto& bottom : expected) {
            EXPECT_THAT(Offered(), testing::ElementsAre(bottom)) << reached;
            EXPECT_EQ(Named("Previous").IsActive(), &bottom != &expected.front());
            if (&bottom != &expected.back()) Play("tap Next\nwait 0.05");
        }
        EXPECT_FALSE(Named("Next").IsActive()) << "it would lead nowhere";
        Play("hold Return 0\nwait 0.4");
        EXPECT_TRUE(IsOpen("WorldSelection"));
        Play("hold Escape 0\nwait 0.4");
        EXPECT_FALSE(IsOpen("WorldSelection"));
        EXPECT_EQ(State().level->current, 0);
    }
}

TEST_F(WorldMapTest, AWorldThatIsGoneGivesWayAndATabLeftInMidTurnBlocksNothing) {
    Open(R"("level": {"current": 9, "last": 0, "last_world": 9}, "hardMode": {"popupShown": true})");
    EXPECT_EQ(State().level->current, 3);
    Play("tap GearTab\nwait 1.6\ntap WorldTab\nwait 0.1");
    EXPECT_EQ(Says("WorldName"), "4. Cemetery");
    EXPECT_EQ(State().level->last, 3);

    float energy = Runtime::ResourceSettings().energy->Value();
    Play("tap Play\ntap Play\ntap GearTab\nexpect scene world_4 within 2");
    EXPECT_EQ(Runtime::ResourceSettings().energy->Value(), energy - 5);
}

TEST_F(WorldMapTest, UnlockedAbilitiesPlaceTheirPopoversByRowAndTellEachListenerOnce) {
    Open();
    auto& popup = The<LevelUnlockAbilitiesPopup>();
    auto& sky = The<WorldSky>();
    auto origins = [&](std::size_t count) {
        auto one = Runtime::ConstantGameSettings().levelUnlockAbilitiesSettings.at(0).abilities.at(0);
        popup.Build({1, std::vector(count, one)}, *sky.background, The<PlanetView>().Picture(), *sky.circleBackground);
        std::vector<Origin> all;
        for (auto* popover : popup.Owner().FindAllInChildren<PopoverController>(Object::Look::All))
            all.push_back(popover->anchorOrigin);
        return all;
    };
    using enum Origin;
    EXPECT_THAT(origins(6), testing::ElementsAre(TopLeft, TopCenter, TopCenter, TopCenter, TopLeft, TopRight));
    EXPECT_THAT(origins(1), testing::ElementsAre(TopCenter));

    int closed = 0;
    popup.OnClose.Subscribe([&] { ++closed; });
    for (int round = 0; round < 2; ++round) {
        popup.AnimateOpen();
        Play("wait 0.1\ntap Onward\ntap Onward\nwait 0.5");
        EXPECT_FALSE(popup.Owner().IsActive());
        EXPECT_EQ(closed, 1);
    }
}
