/*
 * Lets a scripted player fight in prepared levels and checks that obstacles don't hold the hero
 * up. The loops end when the next section is reached, or after a fixed number of fights, so a
 * stuck hero fails the test.
 */
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "game/PlayedGame.h"

using PlainPlayerTest = PlayedGame;

TEST_F(PlainPlayerTest, TheHeroGoesOnWhereSpikesBarredTheWayAlsoInShortFights) {
    Play("expect scene Main within 5\nopen BarredWay\nwait 1");
    for (int i = 0; i < 15 && CurrentMap().CurrentSectionIndex() == 0; ++i) Play("fight 2");
    EXPECT_EQ(CurrentMap().CurrentSectionIndex(), 1);
}

TEST_F(PlainPlayerTest, TheHeroWalksRoundAWallAndFightsOutOfACorner) {
    Play("expect scene Main within 5\nopen HardPlaces\nwait 1");
    auto& hero = *CurrentMap().Player();
    // Plenty of health, so that dying doesn't end the test early.
    hero.hp.SyncValue(1e6f);
    CurrentMap().GetCurrentSectionData()->enemies.at(0)->movementSpeed.SyncValue(0);
    for (int i = 0; i < 60 && CurrentMap().CurrentSectionIndex() == 0; ++i) Play("fight 1");
    ASSERT_EQ(CurrentMap().CurrentSectionIndex(), 1);
    hero.Owner().SetPosition({-4.4f, 0, 11.8f});
    Play("fight 90");
    EXPECT_TRUE(Engine::Scenes().Find("LevelSuccess"));
}
