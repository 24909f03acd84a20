/*
 * Plays through the four worlds to make sure that each can be won and opens what comes after it.
 * The first world is played from an empty save, the others from a save that puts the hero in front
 * of the boss. Strengthen has to be called once the battle is open, since it works on the hero and
 * boss on the current map; Win then fights on and returns to the menu. What the battle did along
 * the way is gathered from its events.
 */
#include <fmt/format.h>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/waves/BossLevel.h"
#include "core/GameServices.h"
#include "core/events/BattleEvents.h"
#include "game/PlayedGame.h"
#include "state/records/PlayerState.h"
#include "ui/hud/HealthBarComponent.h"

using testing::ElementsAre;

namespace {

/// The hero is so strong that he always wins, even if the balance changes. So a test fails only
/// if the hero can't get through.
class WorldsTest : public PlayedGame {
protected:
    void StartFromSave(const std::string& state) {
        // The old game must end before the save is written, as it could otherwise overwrite it.
        test.reset();
        device->Write("preferences/PlayerState", state);
        Start();
    }
    /// Resumes a battle in the last section before the boss of a world.
    void GoOnBeforeTheBoss(int world) {
        // The doubled braces stand for single ones in the text. World 2 gives levelIndex 2, level
        // 1 and maxSection 19, as if all before its boss had been reached.
        StartFromSave(fmt::format(
            R"({{"onboardingData": {{"isOnboardingPassed": true}}, "miscData": {{"maxSection": {2}}},
                 "level": {{"current": {1}, "last": {1}, "last_world": {1}}}, "gameData": {{"battleStateData":
                 {{"hasSave": true, "levelIndex": {0}, "sectionIndex": 8, "hpCount": 100}}}}}})",
            world, world - 1, world * 10 - 1));
        Play(
            fmt::format("expect scene ContinueGame within 5\nwait 0.5\ntap Continue\n"
                        "expect scene world_{} within 3\nwait 1",
                        world));
        // A failed assertion leaves only this helper. The test that called it goes on, though it
        // is marked as failed.
        ASSERT_EQ(CurrentMap().CurrentSectionIndex(), 8);
    }
    /// Makes the hero immortal, and so strong that he needs about this number of shots to kill the boss.
    static void Strengthen(float shots) {
        auto& hero = *CurrentMap().Player();
        // The boss is taken to be the first enemy of the last section.
        float health = CurrentMap().GetAllSectionData().back().enemies.at(0)->hp.InitialValue;
        hero.hp.SyncValue(1e6f);
        // A boss with 1000 health, 8 shots and an attack speed of 2 give a power of 1000 / 8 * 2 =
        // 250.
        hero.Attack()->attackPower.SyncValue(health / shots * hero.Attack()->attackSpeed.InitialValue);
    }
    void Win() {
        Play("fight 300\nexpect scene LevelSuccess within 9\nwait 4\ntap Anywhere\nexpect scene Main within 3");
    }
    static std::vector<std::string> Sections() {
        std::vector<std::string> names;
        for (auto& section : CurrentMap().GetAllSectionData()) names.push_back(section.name);
        return names;
    }
};

}  // namespace

TEST_F(WorldsTest, ANewPlayerTakesHisFirstAbilityAndWinsAndIsNotTaughtTwice) {
    StartFromSave("{}");
    Play("expect scene world_1 within 5\nwait 1");
    auto first = Sections();
    Strengthen(5);
    auto held = [] { return GameServices::Instance().sessionAbilityManager->Abilities().size(); };
    // The first section is entered before anyone listens, so its count is put in by hand. The nine
    // changes that follow make ten.
    std::vector<std::size_t> heldAtEntrance{held()};
    BattleEvents().SectionChanged.Subscribe([&](auto&) { heldAtEntrance.push_back(held()); });
    Win();
    ASSERT_EQ(heldAtEntrance.size(), 10u);
    // Index 2 is the count on entering the third section and index 3 the one on entering the
    // fourth, so the difference is what was found in the third.
    EXPECT_GT(heldAtEntrance[3], heldAtEntrance[2]) << "it lies in the third section";
    EXPECT_EQ(Runtime::PlayerState().level->last_world, 1);

    // Sends the player back to the world he has just won, to compare its sections with those of
    // his first visit.
    Runtime::PlayerState().level->current = 0;
    Play("open world_1\nwait 0.5");
    auto second = Sections();
    for (std::size_t i = 0; i < 3; ++i) {
        EXPECT_THAT(first.at(i), testing::EndsWith("tutorial"));
        EXPECT_NE(second.at(i), first.at(i));
    }
}

TEST_F(WorldsTest, BeatingTheBossesOfTheMiddleWorldsOpensTheNext) {
    for (int world : {2, 3}) {
        SCOPED_TRACE(world);
        GoOnBeforeTheBoss(world);
        Strengthen(8);
        Win();
        EXPECT_EQ(Runtime::PlayerState().level->last_world, world);
        // A finished battle must not be offered again at the next start.
        EXPECT_FALSE(Runtime::PlayerState().gameData.battleStateData.hasSave);
    }
}

TEST_F(WorldsTest, TheSiegeTowerOfTheLastWorldLosesItsGunsInTurn) {
    GoOnBeforeTheBoss(4);
    // Fifty weak shots and not a few strong ones, so that the phases of the boss are gone through
    // one by one.
    Strengthen(50);
    CurrentMap().Player()->Attack()->attackCriticalPercent.SyncValue(
        0);  // a critical hit could skip a phase of the boss
    std::vector<std::string> fallen;
    BattleEvents().EnemyDie.Subscribe([&](Enemy& dead) {
        // The guns count as bosses too. Ordinary enemies are left out, as their deaths would
        // disturb the order.
        if (dead.IsBoss()) fallen.push_back(dead.BaseName);
    });
    Ref<HealthBarComponent> bar =
        Engine::Scenes().FindFirst<BossLevel>()->Owner().FindDeep("BossBar")->Find<HealthBarComponent>();
    // Starts full, so the check below fails if the event never comes.
    float left = 1;
    BattleEvents().BossSectionSuccess.Subscribe([&] { left = bar->Full(); });
    Win();
    // The order matters: four turrets, then both cannons, and the tower itself last.
    EXPECT_THAT(fallen, ElementsAre("Turret", "Turret", "Turret", "Turret", "Cannon", "Cannon", "SiegeTower"));
    EXPECT_LT(left, 0.05f);
    EXPECT_EQ(Runtime::PlayerState().level->last_world, 4);
}
