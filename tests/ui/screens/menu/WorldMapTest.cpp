/*
 * Checks the map of worlds in the menu: what follows a win, the switch to hard mode, the choice of
 * a world and the popup with unlocked abilities. A test usually starts the game from a save with
 * chosen worlds, acts through Play scripts, and then compares the screen with the saved state.
 * Worlds count from 0 in the save but from 1 in titles and scene names, so world 3 is "4.
 * Cemetery" and world_4. Animations block input for a while, which makes the waits part of what is
 * tested.
 */
#include <fmt/format.h>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "core/Runtime.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "engine/ui/Visual.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/menu/PlayedMenu.h"
#include "ui/screens/worlds/LevelUnlockAbilitiesPopup.h"
#include "ui/screens/worlds/WorldsChangeController.h"
#include "ui/widgets/popovers/PopoverController.h"

namespace {

class WorldMapTest : public PlayedMenu {
protected:
    // `current` is the world on show and `reached` the furthest one, with ten sections to each:
    // reaching 2 gives a maxSection of 20. `more` is pasted in behind these records, so it has to
    // begin with a comma.
    void OpenInWorld(int current, int reached, const std::string& more = {}) {
        Open(fmt::format(R"("level": {{"current": {0}, "last": {0}, "last_world": {1}}},
                            "miscData": {{"maxSection": {2}}}{3})",
                         current, reached, reached * 10, more));
    }
    void WinAndComeHome() {
        Play("open TwoFights\nwait 0.6");
        // Ends the battle as won without playing it. The result can be collected only after
        // LevelSuccess has opened, hence the wait between the two calls.
        Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(false, false);
        Play("expect scene LevelSuccess within 6");
        Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
        Play("expect scene Main within 3");
    }
    static const WorldItemView& Look(int world) {
        // A world without a view throws here instead of reading past the end.
        return *Runtime::ConstantGameSettings().gameObjects->newWorlds.at(std::size_t(world));
    }
    static Colour TopOfSky() { return The<WorldSky>().background->colorA; }
    // Gathers whichever of the three are showing, so a comparison with one name also proves that
    // the others are hidden.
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
    // The coins are already in the balance, but their icons haven't landed.
    Play("wait 0.3");
    int coins = int(Runtime::ResourceSettings().coins->Value());
    ASSERT_GT(coins, 0);
    EXPECT_EQ(Says("Coins"), "0") << "they are still in the air";
    EXPECT_EQ(Says("WorldName"), "1. Forest");
    Play("tap Play\ntap GearTab\nwait 0.5");
    EXPECT_TRUE(Named("WorldView").IsActive() && IsOpen("Main")) << "nothing takes taps until the loot has landed";
    EXPECT_EQ(Says("TopStage"), "Best: stage 10/10");

    // Only after the loot does the map turn to the new world, and taps stay blocked until its
    // abilities are shown.
    Play("expect text WorldName \"2. Winter\" within 6");
    EXPECT_EQ(Says("Coins"), std::to_string(coins));
    EXPECT_TRUE(Engine::Ui().pointer.IsBlocked());
    // Opens an ability's popover, leaves the popup, and then goes through the world selection,
    // where dragging to the right leads back to the first world. The best stage of 10 must still
    // be shown there.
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
        expect text TopStage "Best: stage 10/10"
        wait 1.1
        tap Play
        expect scene world_1 within 2
    )");
    // Playing the old world again moves only `last`; the furthest world reached stays 1.
    EXPECT_EQ(State().level->last, 0);
    EXPECT_EQ(State().level->last_world, 1);
}

TEST_F(WorldMapTest, TheWinThatOpensTheLastWorldOffersHardModeAlsoWhenThatWorldUnlocksNothing) {
    OpenInWorld(2, 2);
    State().rateUsData.rateDone = true;  // otherwise, the game would ask for a rating after the second win
    EXPECT_FALSE(Named("HardMode").IsActive());
    // Removes the last entry of the unlocks, so the fourth world has no abilities to show and the
    // offer of hard mode can't depend on that popup closing.
    Runtime::ConstantGameSettings().levelUnlockAbilitiesSettings.pop_back();
    WinAndComeHome();
    Play("expect scene HardModeInfo within 8\nwait 0.4\ntap Switch\nwait 1.2");
    // The result of the win has been used up, so it can't start the same sequence again.
    EXPECT_FALSE(The<WorldsChangeController>().completeData);
    EXPECT_TRUE(State().hardMode.popupShown);
    Play(R"(
        expect text WorldName "1. Forest"
        expect text ModeName "Hard"
        tap Play
        expect scene hardmode_1 within 2
    )");
    WinAndComeHome();
    // In hard mode the win leads on to the second world, but without the popup of abilities, which
    // is why Onward must be missing.
    Play(R"(
        expect text WorldName "2. Winter" within 6
        wait 1.5
        expect no object Onward
        tap HardMode
        expect text WorldName "4. Cemetery"
        expect text ModeName "Normal"
    )");
    EXPECT_FALSE(IsOpen("HardModeInfo")) << "it is offered once";
    // Each mode keeps its own place: the normal game is still in the fourth world, hard mode in
    // its second.
    EXPECT_EQ(State().level->current, 3);
    EXPECT_EQ(State().hardMode.currentWorld, 1);
}

TEST_F(WorldMapTest, AnInterruptedBattleInAWonWorldGoesOnThere) {
    // The battle lies in a world behind the furthest one, once near the start and once in the last
    // world that exists.
    for (auto& [world, reached] : {std::pair(0, 2), std::pair(3, 4)}) {
        SCOPED_TRACE(world);
        // The saved levelIndex counts from 1, hence `world + 1`. Marking the offer of hard mode as
        // shown keeps it from getting in the way of ContinueGame.
        OpenInWorld(world, reached,
                    fmt::format(R"(, "hardMode": {{"popupShown": true}}, "gameData": {{"battleStateData":
                    {{"hasSave": true, "levelIndex": {}, "sectionIndex": 1, "hpCount": 77, "hardMode": false}}}})",
                                world + 1));
        Play(fmt::format("expect scene ContinueGame within 3\nwait 0.5\ntap Continue\nexpect scene world_{} within 3",
                         world + 1));
        Play("wait 1");
        EXPECT_FALSE(Runtime::LevelSettingsProvider().IsHard());
        // The unusual 77 comes from the save, which proves that the battle was continued and not
        // started anew.
        EXPECT_EQ(CurrentMap().Player()->hp.Value(), 77);
    }
}

TEST_F(WorldMapTest, TheOfferOfHardModeNeverLeadsOutOfIt) {
    // `current` is one ahead of `last`, as when a world has just been reached, which is what
    // brings the offer.
    constexpr const char* newWorld =
        R"("level": {"current": 3, "last": 2, "last_world": 3}, "miscData": {"maxSection": 30})";
    // Hard mode is already on, so there is nothing to offer.
    Open(std::string(newWorld) + R"(, "hardMode": {"active": true, "currentWorld": 1, "maxWorld": 1})");
    Play("wait 4\nexpect no scene HardModeInfo");

    Open(newWorld);
    Play("expect scene HardModeInfo within 5\nwait 0.4");
    State().hardMode.active = true;  // as a newer save from another device does
    // Switch has to set hard mode, not toggle it, or this tap would turn it off.
    Play("tap Switch\nwait 1");
    EXPECT_TRUE(State().hardMode.active);
}

TEST_F(WorldMapTest, HardModeTakesTheColoursOfTheWorldOnShowAndRestsAfterASwitch) {
    OpenInWorld(3, 3, R"(, "hardMode": {"currentWorld": 1, "lastViewed": 1, "maxWorld": 1, "maxSection": 10})");
    The<WorldsChangeController>().ChangeToWorld(1, true);
    // The second tap comes 0.5 seconds after the first and is ignored, so hard mode stays on.
    // After another 0.6 seconds, the tap further down works again.
    Play("wait 1.1\ntap HardMode\nwait 0.5\ntap HardMode\nwait 0.6");
    EXPECT_TRUE(State().hardMode.active);
    EXPECT_EQ(Runtime::LevelSettingsProvider().CurrentGameMode(), GameMode::Hard);
    EXPECT_NEAR(TopOfSky().r, ColourAt(Look(1).hardModeGradient, 0).r, 0.001);
    EXPECT_NEAR(Named("PlanetB").Find<PlanetView>()->Picture().colour.g, Look(1).hardModeColor.g, 0.001);
    Play("tap HardMode\nwait 1.1");
    EXPECT_NEAR(TopOfSky().b, ColourAt(Look(1).lineGradientBackground, 0).b, 0.001);
}

TEST_F(WorldMapTest, TheCarouselOffersOnlyWorldsThatAreReachedAndExist) {
    using Shown = std::vector<std::string>;
    // The carousel has four worlds and a last stop for what is still to come. Having reached 1
    // opens the first two worlds. Having reached 4 opens all four, but the fifth stop stays
    // ComingSoon because no such world exists.
    for (auto& [reached, expected] : {std::pair{1, Shown{"Enter", "Enter", "LockInfo", "LockInfo", "ComingSoon"}},
                                      std::pair{4, Shown{"Enter", "Enter", "Enter", "Enter", "ComingSoon"}}}) {
        // 3 is the last world that can be shown, even if the save has reached 4.
        OpenInWorld(std::min(reached, 3), reached, R"(, "hardMode": {"maxWorld": 4, "maxSection": 39})");
        The<WorldsChangeController>().ChangeToWorld(0, true);
        Play("wait 1.1");
        // The two rounds open the selection in different ways, by the title and by the planet.
        Play(fmt::format("tap {}\nwait 0.6", reached == 1 ? "WorldTitle" : "PlanetB/Hero"));
        for (auto& bottom : expected) {
            EXPECT_THAT(Offered(), testing::ElementsAre(bottom)) << reached;
            // Compares addresses, not words, because the same word stands at several stops.
            EXPECT_EQ(Named("Previous").IsActive(), &bottom != &expected.front());
            if (&bottom != &expected.back()) Play("tap Next\nwait 0.05");
        }
        EXPECT_FALSE(Named("Next").IsActive()) << "it would lead nowhere";
        // Return must not enter a world that doesn't exist, so the selection stays open until
        // Escape closes it.
        Play("hold Return 0\nwait 0.4");
        EXPECT_TRUE(IsOpen("WorldSelection"));
        Play("hold Escape 0\nwait 0.4");
        EXPECT_FALSE(IsOpen("WorldSelection"));
        EXPECT_EQ(State().level->current, 0);
    }
}

TEST_F(WorldMapTest, AWorldThatIsGoneGivesWayAndATabLeftInMidTurnBlocksNothing) {
    Open(R"("level": {"current": 9, "last": 0, "last_world": 9}, "hardMode": {"popupShown": true})");
    // World 9 doesn't exist, so the save falls back to the last one that does.
    EXPECT_EQ(State().level->current, 3);
    // Leaves the tab while the map is still turning to the new world. On return the turn has to
    // count as finished, with `last` caught up.
    Play("tap GearTab\nwait 1.6\ntap WorldTab\nwait 0.1");
    EXPECT_EQ(Says("WorldName"), "4. Cemetery");
    EXPECT_EQ(State().level->last, 3);

    float energy = Runtime::ResourceSettings().energy->Value();
    // Three quick taps cost a single price of 5, and the tap on the tab no longer leads away from
    // the battle.
    Play("tap Play\ntap Play\ntap GearTab\nexpect scene world_4 within 2");
    EXPECT_EQ(Runtime::ResourceSettings().energy->Value(), energy - 5);
}

TEST_F(WorldMapTest, UnlockedAbilitiesPlaceTheirPopoversByRowAndTellEachListenerOnce) {
    OpenInWorld(1, 1);
    // Brings up the popup without a win before it.
    The<WorldsChangeController>().TestOpenUnlockPopup();
    Play("expect object Onward within 0.1\nexpect text NewWorldName \"2. Winter\"");
    auto& popup = The<LevelUnlockAbilitiesPopup>();
    auto& sky = The<WorldSky>();
    auto origins = [&](std::size_t count) {
        // Fills the popup with copies of one ability, so that only their number and place can
        // decide where a popover is anchored.
        auto one = Runtime::ConstantGameSettings().levelUnlockAbilitiesSettings.at(0).abilities.at(0);
        popup.Build({1, std::vector(count, one)}, *sky.background, The<PlanetView>().Picture(), *sky.circleBackground);
        std::vector<Origin> all;
        // The popovers may be hidden until tapped, so the search takes in inactive objects too.
        for (auto* popover : popup.Owner().FindAllInChildren<PopoverController>(Object::Look::All))
            all.push_back(popover->anchorOrigin);
        return all;
    };
    using enum Origin;
    EXPECT_THAT(origins(6), testing::ElementsAre(TopLeft, TopCenter, TopCenter, TopCenter, TopLeft, TopRight));
    EXPECT_THAT(origins(1), testing::ElementsAre(TopCenter));

    int closed = 0;
    popup.OnClose.Subscribe([&] { ++closed; });
    // The count is still 1 after the second round: a listener is told of one closing and then
    // dropped, and the double tap doesn't tell it twice either.
    for (int round = 0; round < 2; ++round) {
        popup.AnimateOpen();
        Play("wait 0.1\ntap Onward\ntap Onward\nwait 0.5");
        EXPECT_FALSE(popup.Owner().IsActive());
        EXPECT_EQ(closed, 1);
    }
}
