/*
 * Checks that a resumed hero arrives with his saved health, and that the marker of a drag grows
 * and vanishes, by reading the live objects between the steps of a script.
 */
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerSpawnFX.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/EventService.h"
#include "game/PlayedGame.h"

TEST_F(PlayedGame, AHeroResumedInARoomOfFusesIsUnhurt) {
    // The fixture's running game is ended first, so that the save below is there when `Start`
    // begins the next one.
    test.reset();
    device->Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}, "gameData":
        {"battleStateData": {"hasSave": true, "levelIndex": 1, "sectionIndex": 0, "hpCount": 77}}})");
    Start();
    Play("expect scene ContinueGame within 5\nopen RoomOfFuses\nexpect object HeroArrival within 2");
    auto& hero = *CurrentMap().Player();
    auto& dust = Engine::Scenes().FindFirst<PlayerSpawnFX>()->Owner();
    EXPECT_LT(glm::distance(dust.Position(), hero.Owner().Position()), 0.3f);
    Play("wait 1.5");
    EXPECT_EQ(hero.hp.Value(), 77);
    EXPECT_FALSE(dust.IsActive());
}

TEST_F(PlayedGame, AMarkerShowsHowFarTheFingerDrags) {
    Play("expect scene Main within 5\nopen TwoSections\nwait 1");
    auto& marker = *CurrentMap().Player()->Owner().FindDeep("DragMarker");
    float largest = 0, farthest = 0;
    // The marker shrinks again after the drag, so its greatest size and distance are noted while
    // the direction changes. The lambda refers to locals, hence the `Dispose` once the drag is
    // over.
    auto looking = Runtime::EventService().Game.PlayerInputDirectionChanged.Subscribe([&](auto&) {
        largest = std::max(largest, marker.Local().scale.x);
        farthest = std::max(farthest, marker.Local().position.z);
    });
    Play("drag 0.5,0.2 0.7,0.2 0.5\nwait 0.7");
    looking->Dispose();
    EXPECT_GT(largest, 0.4f);
    EXPECT_GT(farthest, 1);
    EXPECT_LT(marker.Local().scale.x, 0.02f);
}
