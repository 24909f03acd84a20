/*
 * Plays the plain course of the game by script: from the main scene into a battle, through a level
 * to its pay, and to a hero's next level. Scripts do the waiting and tapping, and the expectations
 * read the state of the running game in between. Each test first waits for the main scene, because
 * the fixture returns as soon as the first scene is loaded.
 */
#include "battle/level/look/ExitSign.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/walls/SectionWall.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/loading/LoadingListener.h"
#include "engine/base/Time.h"
#include "game/PlayedGame.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

TEST_F(PlayedGame, PlayLeadsIntoTheArena) {
    Play(R"(
        expect scene Main within 5
        wait 0.3                        # the curtain lifts
        tap Play
        expect scene world_1 within 2
        wait 2
        hold Up 1
    )");
    EXPECT_TRUE(Runtime::InBattleNow());
}

TEST_F(PlayedGame, NobodyAttacksBeforeTheArenaWasSeenForAMoment) {
    Play("expect scene Main within 5");
    bool isFight = false;
    BattleEvents().AbilityExecuted.Subscribe([&](auto&) { isFight = true; });
    Play("open TwoFights\nexpect scene TwoFights within 2");
    while (LoadingListener::Instance->IsLoadingNow()) test->Frames();
    // Time counts from the end of loading. The loop gives up after 5 seconds, so a battle without
    // attacks fails at the upper bound of 2 instead of running forever.
    const double seen = Engine::Time().Game();
    while (!isFight && Engine::Time().Game() < seen + 5) test->Frames();
    EXPECT_GT(Engine::Time().Game(), seen + 0.65);
    EXPECT_LT(Engine::Time().Game(), seen + 2);
}

TEST_F(PlayedGame, TheHeroWalksThroughALevelAndIsPaid) {
    Play(R"(
        expect scene Main within 5
        open TwoSections
        wait 3                          # nobody is here, so the exit opens
    )");
    // An open wall has sunk into the floor, so each piece must lie below height 0.
    for (auto* piece : CurrentMap().GetCurrentSectionData()->sectionRoot->FindAllInChildren<SectionWall>())
        EXPECT_LT(piece->Owner().Position().y, 0) << "all of the exit is open";
    auto& sign = *Engine::Scenes().FindFirst<ExitSign>();
    EXPECT_TRUE(sign.IsShown());
    Play("hold Up 5");
    EXPECT_FALSE(sign.IsShown()) << "nothing lies beyond the last section";
    Play(R"(
        expect scene LevelSuccess within 5
        wait 3
        tap Anywhere
        expect scene Main within 2
    )");
    EXPECT_GT(Runtime::ResourceSettings().coins->Value(), 0);
    EXPECT_EQ(Runtime::PlayerState().level->current, 1);
}

TEST_F(PlayedGame, CoinsRaiseTheHero) {
    Play("expect scene Main within 5\nwait 1");
    auto& coins = *Runtime::ResourceSettings().coins;
    coins.SetValue(70);
    // The first tap costs 60 of the 70 coins. The second finds 10 left and must change neither the
    // coins nor the level.
    Play("tap HeroesTab\nwait 0.1\ntap LevelUp\nwait 0.5\ntap LevelUp\nwait 0.5");
    EXPECT_EQ(coins.Value(), 10) << "the second level is too dear";
    EXPECT_EQ(Runtime::PlayerState().heroes.At("finn").level, 2);
}
