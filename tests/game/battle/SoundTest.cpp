/*
 * Listens to the game while it is played, to check which sounds start, which stop and what is left
 * over. The scripts say what must be heard, or be silent, at a given moment, while TimesPosted
 * also tells of short sounds that are already over. One test follows a battle from start to win,
 * one leaves it halfway, and one mutes the game and starts it again. Another plays no sound at
 * all: it checks that the walls of each world carry the type that shots ask for.
 */
#include <set>

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/map/ObstacleType.h"
#include "core/Runtime.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Layers.h"
#include "engine/world/Template.h"
#include "game/PlayedGame.h"

using testing::ElementsAre;
using testing::Key;

TEST_F(PlayedGame, ABattleIsHeardFromItsFirstStepToItsWin) {
    Play(R"(
        expect scene Main within 5
        expect sound ForestMenu within 1
        open ShortWayToTheBoss
        expect sound ForestMap within 2
        expect sound ForestAir
        expect sound ForestWater within 1
        expect silence ForestMenu
        expect silence Heartbeat
        expect switch gameplay_phase exploration
        wait 2                          # he shoots before he is chased
    )");
    auto& sounds = Engine::Sounds();
    // Fights in steps of a quarter of a second, so that the checks after it come soon after the
    // sound. It gives up after 120 steps, which is 30 seconds.
    auto fightUntil = [&](const char* sound) {
        for (int i = 0; i < 120 && !sounds.TimesPosted(sound); ++i) Play("fight 0.25");
    };
    fightUntil("BossStart");
    // These sounds are short, so their number of starts is checked and not whether they can be
    // heard now.
    for (auto* sound :
         {"BiterSpawn", "Shot", "ShotImpact", "BiterHit", "BiterDeath", "FinnCheer", "SectionClean", "StepGrass"})
        EXPECT_GT(sounds.TimesPosted(sound), 0) << sound;
    Play(R"(
        expect switch gameplay_phase boss_fight
        expect sound ForestBoss
        expect silence ForestMap
        expect silence ForestWater
    )");
    // With one point of health left, the boss falls to the next hit, but still by way of a real
    // death with its sounds.
    for (auto* boss : Runtime::OnBattle().LevelController->GetAllEnemies()) boss->hp.SetValue(1);
    fightUntil("Victory");
    Play(R"(
        expect scene LevelSuccess within 2
        expect sound Victory within 1
        expect silence ForestBoss
        expect silence ForestMap
        wait 3
        expect sound AfterBattle
        tap Anywhere
        expect scene Main within 2
        expect silence AfterBattle within 1
        expect silence ForestAir
        expect sound CoinCount within 3
        expect switch current_world winter within 4
        expect sound WinterMenu
        expect silence CoinCount within 3
    )");
    EXPECT_EQ(sounds.TimesPosted("BossDefeat"), 1);
}

TEST_F(PlayedGame, NothingOfABattleIsHeardOnceItIsLeft) {
    Play(R"(
        expect scene Main within 5
        open ShortWayToTheBoss
        wait 1
        expect sound Shot within 4
    )");
    // The volume before the pause is the measure for the one after it. A sound that isn't heard
    // would count as 0, and then the check below couldn't pass.
    float music = Engine::Sounds().Heard()["ForestMap"];
    Play("tap Pause\nwait 0.3");
    EXPECT_LT(Engine::Sounds().Heard()["ForestMap"], music / 2) << "it steps back for the popup";
    Play(R"(
        tap Home
        wait 0.3
        tap Leave
        expect scene Main within 2
        wait 0.3
        expect switch STATE_window_overlay STATE_window_overlay_off
    )");
    // The match is exact, so a single sound left over from the battle fails the test.
    EXPECT_THAT(Engine::Sounds().Heard(), ElementsAre(Key("ChestJumpFar"), Key("ForestMenu")))
        << "only the menu's own: its music, and the chest that he has keys for";
}

TEST_F(PlayedGame, EachBoxAndFenceOfEachWorldTellsShotsWhatItIs) {
    Play("expect scene Main within 5");
    for (auto* world : {"world_1", "world_2", "world_3", "world_4"}) {
        Play(std::string("open ") + world + "\nwait 0.1");
        // A new set for each world, so a world without fences can't hide behind one that has them.
        std::set<MapItemType> met;
        for (auto* root : Engine::Scenes().Find(world)->Roots())
            for (auto* collider : root->FindAllInChildren<Collider>(Object::Look::All)) {
                auto& object = collider->Owner();
                // A collider that doesn't tell its type is accepted only outside the wall layer.
                if (auto* obstacle = object.Find<ObstacleType>())
                    met.insert(obstacle->type);
                else
                    EXPECT_NE(object.layer, Layers::Named("LevelWall")) << object.Path();
            }
        EXPECT_THAT(met, testing::UnorderedElementsAre(MapItemType::Box, MapItemType::Fence)) << world;
    }
}

TEST_F(PlayedGame, AMutedGameIsSilentFromItsFirstFrame) {
    Play(R"(
        expect scene Main within 5
        open TwoSections
        wait 1
        tap Pause
        wait 0.3
        expect sound ForestMap
        tap Sound
        expect silence
        leave
    )");
    // The mute has to come from the save now, since this is a new start.
    Start();
    // Checked at each step from the start on, because a sound that slips out before the settings
    // are applied would be over after a longer wait.
    for (int frame = 0; frame < 120; ++frame) Play("expect silence\nwait 0");
    // Muted music still plays, only unheard, so silence alone doesn't mean that it has stopped.
    EXPECT_TRUE(Engine::Sounds().IsPlaying("MenuMusic"));
}
