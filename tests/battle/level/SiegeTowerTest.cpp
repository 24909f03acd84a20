/*
 * Checks the siege tower, a boss of several enemies that share one health value. The fixture
 * starts a battle in its section and counts the wins. The tests bring the shared health down
 * through any living part with BringDownTo, and then look at which parts are left, what the bar
 * shows and whether the battle is won.
 */
#include "battle/actors/superboss/SiegeTower.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/bullets/BulletWorld.h"
#include "abilities/effects/WarnedGround.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/LevelGame.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/waves/BossLevel.h"
#include "core/events/BattleEvents.h"

namespace {

/// A battle in the siege tower's section, with a hero who does nothing.
class SiegeTowerTest : public LevelGame {
protected:
    SiegeTowerTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Cemetery}
  children: [{name: "[Section 0] - keep", template: Keep}]
)") {
        // Subscribed before the scene is loaded, so that no win can be missed.
        Runtime::EventService().Battle.BossSectionSuccess.Subscribe([this] { ++won; });
        Engine::Scenes().LoadNow("Map");
        test.Seconds(1.6);  // until the bar is full
        auto& hero = *Runtime::OnBattle().LevelController->Player();
        // The hero must outlive the whole test, and without attacks of his own only the blows of
        // the test hurt the tower.
        hero.hp.SyncValue(100000);
        hero.Attack()->allowAttack = false;
    }
    static std::vector<Enemy*> Living(std::string_view kind) {
        std::vector<Enemy*> living;
        for (auto* fighter : Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy()))
            if (!fighter->isDie && fighter->BaseName == kind) living.push_back(dynamic_cast<Enemy*>(fighter));
        return living;
    }
    /// Hits one part of the tower, so that `part` of the health that all parts share is left.
    void BringDownTo(float part, std::string_view kind) {
        // A part of this kind must still be alive, otherwise at(0) throws and the test fails.
        auto& hit = *Living(kind).at(0);
        // The blow is the distance from the present health to the wanted one. With 1000 at the
        // start and 500 left, a part of 0.21 gives 500 - 210 = 290.
        int blow = int(hit.hp.Value() - std::round(hit.hp.InitialValue * part));
        hit.TakeDamage("test", nullptr, {blow, false, false}, AttackType::Default);
        test.Frames(2);
    }
    float Bar() {
        // The bar needs a moment to follow the health, so it is read only after 0.6 seconds.
        test.Seconds(0.6);
        return Engine::Scenes().FindFirst<BossLevel>()->Owner().FindDeep("BossBar")->Find<HealthBarComponent>()->Full();
    }
    int won = 0;
};

}  // namespace

TEST_F(SiegeTowerTest, LosesItsTurretsAndThenItsCannonsUnderOneBar) {
    int deaths = 0;
    Engine::Scenes().FindFirst<SiegeTowerController>()->OnDie.Subscribe([&] { ++deaths; });
    auto& core = *Living("SiegeTower").at(0);
    BringDownTo(0.5f, "Turret");
    EXPECT_NEAR(Bar(), 0.5, 0.02);
    BringDownTo(0.21f, "Cannon");
    // At 0.21 the turrets still stand and at 0.15 they are gone, so their limit lies in between.
    // That of the cannons lies between 0.15 and 0.04.
    EXPECT_EQ(Living("Turret").size(), 4u);
    const float slowed = core.attackSpeed.InitialValue * 0.4f;
    core.attackSpeed.SetValue(core.attackSpeed.Value() - slowed);  // as Frost does for a while
    BringDownTo(0.15f, "Turret");
    EXPECT_TRUE(Living("Turret").empty());
    EXPECT_EQ(Living("Cannon").size(), 2u);
    EXPECT_NEAR(Bar(), 0.15, 0.02);
    BringDownTo(0.04f, "SiegeTower");
    EXPECT_TRUE(Living("Cannon").empty());
    core.attackSpeed.SetValue(core.attackSpeed.Value() + slowed);
    // The slowing began before the tower grew faster and ends after it. The gain must be reckoned
    // from the initial speed: multiplying the slowed value would give 0.6 * 1.875 + 0.4 = 1.525
    // instead.
    EXPECT_FLOAT_EQ(core.attackSpeed.Value(), core.attackSpeed.InitialValue * 1.875f);
    EXPECT_NEAR(Bar(), 0.04, 0.02);
    EXPECT_EQ(won, 0);
    BringDownTo(0, "SiegeTower");
    EXPECT_EQ(won, 1);
    // Many parts fall with the shared health, but the death and the win are each announced once.
    EXPECT_EQ(deaths, 1);
}

TEST_F(SiegeTowerTest, ItsSoldiersCantPushItAway) {
    auto& core = Living("SiegeTower").at(0)->Owner();
    const glm::vec3 place = core.Position();
    auto& hero = Runtime::OnBattle().LevelController->Player()->Owner();
    // About 420 frames take him almost once round, as a full circle would be 6.28.
    for (float angle = 0; angle < 6; angle += 1 / 70.f) {  // he lures them round the tower
        hero.SetPosition({4 * std::sin(angle), 0, 3 + 6 * std::cos(angle)});
        test.Frames();
    }
    EXPECT_LT(glm::distance(core.Position(), place), 0.01f);
}

TEST_F(SiegeTowerTest, OneGreatBlowLeavesTheTurretsUntilAllFallTogether) {
    // One blow from full health passes both limits at once. Just the cannons fall, and the turrets
    // stay until the shared health is used up.
    BringDownTo(0.03f, "Cannon");
    EXPECT_EQ(Living("Turret").size(), 4u);
    EXPECT_TRUE(Living("Cannon").empty());
    BringDownTo(0, "Turret");
    EXPECT_TRUE(Living("SiegeTower").empty());
    EXPECT_EQ(won, 1);
}

TEST_F(SiegeTowerTest, ARowOfSkullsLeavesTheGapThatWasShown) {
    auto& core = *Living("SiegeTower").at(0)->Owner().Find<IAbilityEnemy>();
    const glm::vec3 gap{-3, 0, -5}, beside{3, 0, -5};
    LoadAsset<AbilityNextGen>("SkullRowLeft")->Execute({}, Runtime::AbilityEnvironment(), core);
    test.Frames(2);
    // The ground is marked where skulls will pass, so a depth of 0 shows the gap before any of
    // them flies.
    EXPECT_EQ(WarnedGround::DepthAt(gap), 0);
    EXPECT_GT(WarnedGround::DepthAt(beside), 1);
    test.Seconds(1.7);
    std::vector<float> across;
    for (auto& shot : Runtime::OnBattle().BulletWorld->Bullets())
        if (shot.emission->run.Ability->id == "SkullsLeft") across.push_back(shot.position.x);
    std::ranges::sort(across);
    // The skulls are 1.5 apart. Those at -3.75 and -2.25 are absent, which leaves a gap around -3,
    // the very place that had no warning.
    EXPECT_THAT(across, testing::Pointwise(testing::FloatNear(0.01f), {-5.25f, -0.75f, 0.75f, 2.25f, 3.75f, 5.25f}));
}
