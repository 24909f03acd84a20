/*
 * Checks what holds up a battle and what lets it go on, by way of the clock's scale: 0 under a
 * popup and 1 once the last one is closed. It also covers the ways into and out of a battle, where
 * a tap must either do nothing or get through.
 */
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/loading/LoadingListener.h"
#include "engine/base/Time.h"
#include "game/PlayedGame.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

TEST_F(PlayedGame, ABattleRestsWhileThePlayerIsAway) {
    Play(R"(
        expect scene Main within 5
        open TwoSections
        wait 1
        leave
        return
        expect scene Pause
        wait 0.3
        tap Sound
    )");
    EXPECT_EQ(Engine::Time().scale, 0);
    EXPECT_FALSE(Runtime::PlayerState().settingsData->isMusicOn);
    Play(R"(
        tap GoOn
        wait 0.5
    )");
    EXPECT_FALSE(Engine::Scenes().Find("Pause"));
    EXPECT_EQ(Engine::Time().scale, 1);
}

TEST_F(PlayedGame, ABattleWaitsForTheLastOfItsPopups) {
    Play("expect scene Main within 5\nopen TwoSections\nwait 1");
    GameSceneManager::ShowGlobalMessage("Hello", 0.2f);
    EXPECT_EQ(Engine::Time().scale, 0);
    // The message goes first and the pause remains, so the end of the message must not start the
    // clock.
    Play("leave\nreturn\nexpect scene Pause\nexpect no scene GlobalMessage within 3");
    EXPECT_EQ(Engine::Time().scale, 0);
    Play("tap GoOn\nwait 0.5");
    EXPECT_EQ(Engine::Time().scale, 1);
}

TEST_F(PlayedGame, OnTheWayToABattleTheMenuOpensNothing) {
    Play("expect scene Main within 5\nwait 0.6\ntap Play\ntap SettingsButton\nexpect no scene Settings");
    Play("expect scene world_1 within 3");
}

TEST_F(PlayedGame, TheFadingCurtainLetsATapThrough) {
    Play("expect scene Main within 5\nwait 0.6\ntap Play\nexpect scene world_1 within 3");
    // Stops at the first frame after loading, when the curtain may still cover the screen. The
    // limit of 300 frames keeps a load that hangs from blocking the test.
    for (int frame = 0; frame < 300 && LoadingListener::Instance->IsLoadingNow(); ++frame) test->Frames(1);
    ASSERT_EQ(Engine::Time().scale, 1);
    Play("tap Pause\nexpect scene Pause");
}

TEST_F(PlayedGame, LeavingABattlePaysNothing) {
    // The first question about leaving is dismissed with Return, after which Home still works.
    // Only the second one is confirmed.
    Play(R"(
        expect scene Main within 5
        open TwoSections
        wait 1
        tap Pause
        tap Home
        wait 0.3
        hold Return 0
        wait 0.3
        expect no object Leave
        tap Home
        wait 0.3
        tap Leave
        expect scene Main within 2
    )");
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 0);
    EXPECT_EQ(Runtime::PlayerState().level->current, 0);
}
