/*
 * Checks that the patience of the scripted player adds up over several short `fight` commands, so
 * that he passes the spikes after at most eight more pieces.
 */
#include "debug/PlainPlayer.h"

#include "battle/level/map/CurrentMap.h"
#include "game/PlayedGame.h"

using PlainPlayerTest = PlayedGame;

TEST_F(PlainPlayerTest, HisPatienceRunsOutAlsoWhenHeFightsInShortPieces) {
    TeachScriptsToFight();
    Play("expect scene Main within 5\nopen BarredWay\nwait 1\nfight 10");
    ASSERT_EQ(CurrentMap().CurrentSectionIndex(), 0) << "he shies at the spikes";
    for (int i = 0; i < 8 && CurrentMap().CurrentSectionIndex() == 0; ++i) Play("fight 2");
    EXPECT_EQ(CurrentMap().CurrentSectionIndex(), 1);
}
