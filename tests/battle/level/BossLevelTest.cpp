/*
 * Tests a boss fight in which the boss breaks up into smaller enemies, and one attack that covers
 * part of the floor. The fixture loads a section with an Elder and a Biter, notes which boss is
 * announced and counts victories. Tests find the living enemies by kind, hurt or kill them
 * directly, and compare the health bar and the victory count with what is left. Splinters take
 * time to appear, so time has to pass after the Elder's death before they are looked up.
 */
#include "battle/level/waves/BossLevel.h"

#include <fmt/format.h>

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/WarnedGround.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyDeathActions.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/LevelGame.h"
#include "battle/level/map/LevelController.h"
#include "core/events/BattleEvents.h"

namespace {

/// A section with the last boss of the game, and another enemy.
class BossLevelTest : public LevelGame {
protected:
    BossLevelTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Lava}
  children:
    - name: "[Section 0] - end"
      template: Section
      SectionTemplate: {size: [10, 24]}
      children: [{at: [0, 0, 8], MapItemEnemy: {data: Elder}}, {at: [3, 0, 8], MapItemEnemy: {data: Biter}}]
)") {
        auto& battle = Runtime::EventService().Battle;
        battle.BossSectionStart.Subscribe([this](Enemy& boss) { announced = boss.BaseName; });
        battle.BossSectionSuccess.Subscribe([this] { ++won; });
        Engine::Scenes().LoadNow("Map");
        test.Seconds(0.2);
        // The hero gets enough health to outlast the whole test, as his death would end the fight
        // early.
        Runtime::OnBattle().LevelController->Player()->hp.SyncValue(100000);
    }
    std::vector<Enemy*> Living(std::string_view kind) const {
        std::vector<Enemy*> living;
        for (auto* fighter : Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy()))
            if (!fighter->isDie && fighter->BaseName == kind) living.push_back(dynamic_cast<Enemy*>(fighter));
        return living;
    }
    static Object& Bar() { return *Engine::Scenes().FindFirst<BossLevel>()->Owner().FindDeep("BossBar"); }
    std::string announced;
    int won = 0;
};

}  // namespace

TEST_F(BossLevelTest, OneBarShowsTheBossAndTheEnemiesItSpawns) {
    EXPECT_EQ(announced, "Elder");
    EXPECT_TRUE(Bar().IsActive());
    test.Seconds(2);
    // The victory count is read at once, before the splinters exist. The fight has to know already
    // that they are coming.
    Living("Elder")[0]->Die();
    EXPECT_EQ(won, 0) << "two splinters go on";
    EXPECT_TRUE(Bar().IsActive());
    test.Seconds(2);
    ASSERT_EQ(Living("Splinter").size(), 2u);
    for (auto* splinter : Living("Splinter")) splinter->Die();
    EXPECT_EQ(won, 1);
    EXPECT_FALSE(Bar().IsActive());
    // The test never touches the Biter. It dies because the boss fight is won.
    EXPECT_TRUE(Living("Biter").empty()) << "the rest fall with them";
}

TEST_F(BossLevelTest, TheFullBarIncludesAllEnemiesToBeSpawned) {
    auto& shown = *Bar().FindInChildren<HealthBarComponent>();
    auto& elder = *Living("Elder")[0];
    auto& inside = elder.Owner().Find<EnemyDieSpawn>()->config.spawn.at(0);
    // The splinters' health comes from their data, since none exist yet. The factor 2 is for the
    // two that the Elder leaves behind.
    float own = elder.hp.Value(), young = 2 * inside.enemyData->StatsAt(1).health.Value();
    // The hero must not attack, or his damage would mix with the exact amounts taken off here.
    Runtime::OnBattle().LevelController->Player()->Attack()->DenyAttack();
    // The Elder keeps 1 health. The bar then shows almost only the share of the splinters, which
    // is within the tolerance.
    elder.LoseHealth(own - 1);
    test.Seconds(2);
    EXPECT_NEAR(shown.Full(), young / (own + young), 0.02);
    elder.Die();
    test.Seconds(2.5);
    // A quarter of what both have together is half of one splinter's health. One and a half of two
    // are left, which is the 0.75 below.
    Living("Splinter")[0]->LoseHealth(young / 4);
    test.Seconds(1.5);
    EXPECT_NEAR(shown.Full(), 0.75f * young / (own + young), 0.02);
}

TEST_F(BossLevelTest, AWingStrikesMoreThanHalfOfTheFloor) {
    auto& hero = *Runtime::OnBattle().LevelController->Player();
    test.Seconds(2.5);
    auto& boss = *Living("Elder")[0];
    boss.attacksFrom = 1000;
    auto& elder = *boss.Owner().Find<IAbilityEnemy>();
    int hits = 0;
    // The comparison adds 1 for a hit by this ability and 0 for others, so the boss's other
    // attacks don't count.
    auto listening = BattleEvents().PlayerHit.Subscribe([&](auto& hit) { hits += hit.sourceId == "LeftWingStrikes"; });
    // The strike reaches from the left past the middle line. It hits at -2 and at 0.4 but not at
    // 2, hence the border of 1 in the checks.
    for (float across : {2.f, -2.f, 0.4f}) {
        hero.Owner().SetPosition({across, 0, -4});
        LoadAsset<AbilityNextGen>("LeftWing")->Execute({}, Runtime::AbilityEnvironment(), elder);
        test.Frames(2);
        // The warning must cover exactly the places that are hit later: the ground is marked after
        // two frames, and the hit follows within the next 1.5 seconds.
        EXPECT_EQ(WarnedGround::DepthAt(hero.Owner().Position()) > 0, across < 1);
        const int before = hits;
        test.Seconds(1.5);
        EXPECT_EQ(hits - before, across < 1 ? 1 : 0) << across;
    }
}
