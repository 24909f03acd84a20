/*
 * Plays the real hero against enemies and checks what abilities and gear do to his damage, health
 * and permission to attack. Give adds a lasting ability, ExecuteAbility sets one off at once, and
 * Wear puts on a gear effect. The constructor listens to EnemyHit and files the damage in dealt by
 * its source, so a test arranges things, runs simulated time through test, and then reads dealt or
 * the hero's own values. Time passes only where a test asks for it, so blows struck in a row fall
 * at the same moment.
 */
#include "abilities/AbilityContextController.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/bullets/BulletWorld.h"
#include "abilities/owners/PlayerAbilityEnemy.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "core/events/BattleEvents.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"

/// The real hero, who does 100 damage per shot and has 1000 health. An enemy in front of him stands still.
class HeroPowersTest : public EnemyArena {
protected:
    HeroPowersTest() {
        // Takes just the runtimeAbilities from the real settings asset; the other constants stay
        // as the base fixture left them.
        auto& constants = Runtime::ConstantGameSettings();
        constants.runtimeAbilities = LoadAsset<ConstantGameSettings>("ConstantGameSettings")->runtimeAbilities;
        hero->hp.SyncValue(1000);
        attack.attackPower.SyncValue(200);
        attack.attackSpeed.SyncValue(2);
        attack.AllowAttack();
        // A million health keeps the enemy alive under fire, so a test that wants him gone has to
        // call Die or Destroy.
        enemy.hp.SyncValue(1e6f);
        BattleEvents().EnemyHit.Subscribe([this](auto& hit) { dealt[hit.sourceId].push_back(hit.value); });
    }
    static Ability& Named(const char* name) { return *LoadAsset<Ability>(name); }
    void Give(const char* name) { attack.PickupAbility(LoadAsset<Ability>(name)); }
    // Disposing the returned handle takes the effect off. Dropping the handle does not, which
    // several tests rely on when they ignore the result.
    Handle Wear(const char* effect, float value) {
        return EffectModificator{.name = effect, .common = value}.Apply(GearQuality::Common, 1,
                                                                        Runtime::AbilityEnvironment(), self);
    }
    /// Hits the hero with `value` damage. Returns how much health he has lost.
    float Strike(int value) {
        // The loss is read from the health itself, so reductions by gear show up in the result.
        float before = hero->hp.Value();
        hero->TakeDamage("test", &enemy.Attack(), {value, false, false}, AttackType::Default);
        return before - hero->hp.Value();
    }

    // These members are initialised before the constructor body runs, and that body already uses
    // attack and enemy.
    PlayerAttack& attack = *hero->Attack();
    PlayerAbilityEnemy& self = *hero->Owner().Find<PlayerAbilityEnemy>();
    Enemy& enemy = Bring({0, 0, 2.2f}, "BDTimerDecision: {duration: 100}");
    // Damage values in the order of the hits, by source id. Asking for a source that has not hit
    // yet gives an empty list, so a test can check that something did no damage.
    std::map<std::string, std::vector<int>> dealt;
};

TEST_F(HeroPowersTest, ImprovementsCountOnceHoweverManyAreAddedLater) {
    for (auto* name : {"StraightShot", "TwinShot", "HeavyShot", "Frost"}) {
        Give(name);
        test.Frames(3);
    }
    // Forgets the shots fired while the abilities were still being added, since those had fewer
    // improvements.
    dealt.clear();
    test.Seconds(0.6);
    // The plain 100 has become 112. Improvements applied again at each later pickup would push the
    // number higher.
    EXPECT_THAT(dealt["StraightShot"], testing::ElementsAre(112, 112));
}

TEST_F(HeroPowersTest, TheHeroShootsAgainHoweverABeamOrABlastEnds) {
    Give("StraightShot");
    test.Seconds(0.2);
    attack.ExecuteAbility(Named("Beam"));
    EXPECT_TRUE(attack.freezeAttack);
    // The target is destroyed outright, without dying first, and the beam must still give the
    // attack back.
    enemy.Owner().Destroy();
    test.Frames(2);
    EXPECT_FALSE(attack.freezeAttack);

    Bring({0, 0, 3}, "BDTimerDecision: {duration: 100}").hp.SyncValue(1e6f);
    Give("AngryBlast");
    auto untilHeLeaps = [&] {
        // Steps frame by frame to catch the moment when attacking is denied. The limit of 300
        // frames turns a leap that doesn't come into a failed assertion instead of an endless
        // loop.
        for (int frames = 0; frames < 300 && attack.allowAttack; ++frames) test.Frames();
        return !attack.allowAttack;
    };
    ASSERT_TRUE(untilHeLeaps());
    test.Seconds(1.2);
    EXPECT_THAT(dealt["GroundStorm"], testing::SizeIs(1));
    ASSERT_TRUE(untilHeLeaps());
    // Takes the ability away in the middle of the second leap, so the permission to attack has to
    // return without the leap's normal end.
    self.UnApplyEnchantment(Named("AngryBlast"));
    test.Frames(2);
    EXPECT_TRUE(attack.allowAttack);
}

TEST_F(HeroPowersTest, WhileWhirlingTheHeroDoesNotShootNorOnceHeIsDead) {
    Give("StraightShot");
    attack.ExecuteAbility(Named("Whirl"));
    test.Seconds(2.9);
    EXPECT_THAT(dealt["StraightShot"], testing::IsEmpty());
    EXPECT_THAT(dealt["Whirl"], testing::SizeIs(testing::Ge(2)));
    test.Seconds(0.3);
    EXPECT_TRUE(attack.allowAttack);
    // The second whirl is cut short by death. Ending it must not hand the attack back to a dead
    // hero, as the first one's end did to a living one.
    attack.ExecuteAbility(Named("Whirl"));
    test.Frames(2);
    hero->Die();
    test.Frames(2);
    EXPECT_FALSE(attack.allowAttack);
}

TEST_F(HeroPowersTest, SpawnedCubsFightForTheHero) {
    attack.ExecuteAbility(Named("CallAllies"));
    // The enemy from the fixture and two cubs.
    ASSERT_THAT(level.enemies, testing::SizeIs(3));
    EXPECT_EQ(level.enemies.back()->Owner().layer, BattleSide::Player1().Layer);
    test.Seconds(3);
    EXPECT_THAT(dealt["CubSwipe"], testing::Not(testing::IsEmpty()));
    EXPECT_EQ(hero->hp.Value(), 1000);
}

TEST_F(HeroPowersTest, APufferBurstsThoughItIsKilledWhileItSwells) {
    auto& puffer = Bring("Puffer", {1.2f, 0, 0});
    test.Seconds(0.6);
    EXPECT_TRUE(puffer.Owner().FindChild("Gasp")->Find<ParticleView>()->IsPlaying());
    puffer.Die();
    // Death itself does no harm yet; the burst follows within the next second.
    EXPECT_EQ(hero->hp.Value(), 1000);
    test.Seconds(1);
    EXPECT_LT(hero->hp.Value(), 1000);
    EXPECT_FALSE(puffer.Owner().FindInChildren<ModelView>());
}

TEST_F(HeroPowersTest, AThrownEnemyFightsWhereItLandsUnlessTheSectionIsCleanByThen) {
    enemy.Attack().ActivateAbility(Named("ThrowBiter"));
    test.Seconds(0.1);
    // Ends the throw after 0.1 s, while the enemy is still in the air, so nobody is added. The
    // second throw is left alone and brings the count to two.
    Runtime::OnBattle().AbilityContextController->EndAllBulletAbilitiesNow();
    test.Seconds(2);
    EXPECT_THAT(level.enemies, testing::SizeIs(1));
    enemy.Attack().ActivateAbility(Named("ThrowBiter"));
    test.Seconds(2);
    ASSERT_THAT(level.enemies, testing::SizeIs(2));
    EXPECT_TRUE(level.enemies.back()->Enabled());
}

TEST_F(HeroPowersTest, AnExtraLifeSavesHimOnce) {
    Give("SecondWind");
    test.Frames(2);
    int saved = 0;
    BattleEvents().CustomHitText.Subscribe([&](auto&) { ++saved; });
    // Three blows of 5000 against 1000 health, with no time between them. The rescue is announced
    // once, and the blows right after it must not kill him either.
    for (int i = 0; i < 3; ++i) Strike(5000);
    EXPECT_EQ(saved, 1);
    EXPECT_FALSE(hero->isDie);
}

TEST_F(HeroPowersTest, GearThatIsTiedToHealthCountsOnlyThere) {
    auto low = Wear("LowHPDamageMultiplier", 50), full = Wear("MaxHPDamage", 7);
    // 200 + 7, as he is at full health. At 500 neither effect counts, and at 199 the other one
    // gives 200 * 1.5 = 300.
    EXPECT_EQ(attack.attackPower.Value(), 207);
    Strike(500);
    EXPECT_EQ(attack.attackPower.Value(), 200);
    Strike(300);
    Strike(1);
    EXPECT_EQ(attack.attackPower.Value(), 300);
    low->Dispose();
    hero->Heal(1000);
    EXPECT_EQ(attack.attackPower.Value(), 207);
}

TEST_F(HeroPowersTest, GearSoftensAndAnswersBlows) {
    auto reduce = Wear("DamageReduce", 30), boss = Wear("DamageReduceBoss", 5),
         blast = Wear("CloseRangeImpactOnHitSelf", 9);
    // 30 percent off 10 leaves 7. The reduction of 5 against bosses doesn't count yet, or it would
    // be less.
    EXPECT_EQ(Strike(10), 7);
    // 0.7 would be left of 1, yet a whole point is lost.
    EXPECT_EQ(Strike(1), 1);
    EXPECT_THAT(dealt["closeRangeImpactOnShot"], testing::ElementsAre(9, 9));
    reduce->Dispose();
    enemy.Owner().Add<EnemyBoss>();
    // With the percentage gone and the enemy now a boss, 10 - 5 = 5. A blow of 3 ends at 0 and
    // doesn't heal him.
    EXPECT_EQ(Strike(10), 5);
    EXPECT_EQ(Strike(3), 0);

    Wear("SoulDrain", 2);
    Strike(105);
    enemy.Die();
    // The blows took 7 + 1 + 5 + 0 + 100 = 113 of 1000, which leaves 887. The kill gives back 20,
    // or 2 percent of 1000.
    EXPECT_EQ(hero->hp.Value(), 887 + 20);
}

TEST_F(HeroPowersTest, GearAddsToHisAttack) {
    for (auto* effect : {"ChanceToBurn", "ChanceToSlow", "ShootAround"}) Wear(effect, 100);
    Wear("CloseRangeImpactOnHit", 3);
    Give("StraightShot");
    test.Seconds(0.17);
    EXPECT_THAT(Runtime::OnBattle().BulletWorld->Bullets(), testing::SizeIs(9));
    test.Seconds(0.3);
    EXPECT_LT(enemy.movementSpeed.Value(), enemy.movementSpeed.InitialValue);
    EXPECT_THAT(dealt["Burning"], testing::SizeIs(1));
    // If the impact's own damage counted as a hit, it would set itself off again and the list
    // would be longer than three.
    EXPECT_THAT(dealt["closeRangeImpactOnHit"], testing::ElementsAre(3, 3, 3))
        << "two shots and the fire, never itself";
}

TEST_F(HeroPowersTest, ASkillFindsAnotherTargetWhenHisLastOneIsGone) {
    // Gives him time to choose the first enemy as his target before shooting is denied.
    test.Seconds(0.2);
    attack.DenyAttack();  // attacks are also denied while the hero runs
    Bring({0, 0, -3}, "BDTimerDecision: {duration: 100}").hp.SyncValue(1e6f);
    enemy.Die();
    attack.ExecuteAbility(Named("Beam"));
    test.Seconds(0.5);
    EXPECT_FALSE(dealt["Beam"].empty());
}

TEST_F(HeroPowersTest, OfSeveralAssetsWithOneIdOnlyTheFirstStacks) {
    std::vector<Handle> held;
    for (auto* name : {"Might", "Haste", "Might"}) {
        auto part = Named(name).Copy();
        // The copies share an id but come from different assets. Counting by id alone would give
        // 3; the second Might raises the count to 2 and Haste does not.
        part->id = "Bundle";
        held.push_back(self.ApplyEnchantment(*part, true, [] {}));
    }
    EXPECT_EQ(self.Enchantments().at(0).count, 2);
}

TEST_F(HeroPowersTest, CallsRepeatUntilTheCallerDies) {
    int called = 0;
    BattleEvents().Spawn.Subscribe([&](auto&) { ++called; });
    // A copy, so the changes below don't reach the shared asset.
    auto call = dynamic_cast<AbilityNextGen&>(Named("CallAllies"));
    auto& spawn = call.enemySpawn;
    spawn.emissions = {{}, {.delay = 0.5f}};
    spawn.repeatEmission = true;
    spawn.repeatEmissionCount = 3;
    spawn.repeatEmissionDelay = 1;
    spawn.ownerDieAction = OwnerDieAction::StopEmission;
    attack.ExecuteAbility(call);
    test.Seconds(1.1);
    // Both emissions have come by 0.5 s, and the first repeat at 1 s brings the two together.
    EXPECT_EQ(called, 4) << "a repeat doesn't wait for an emission's own delay";
    hero->Die();
    test.Seconds(1.5);
    // By now 2.6 s have passed, so another repeat would have come had his death not stopped the
    // calls.
    EXPECT_EQ(called, 4);
}
