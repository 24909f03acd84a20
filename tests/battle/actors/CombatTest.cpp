/*
 * Checks the rules of a single hit, heal, shot or push on fighters placed by hand. Damage goes
 * through filters and the chance to miss before it reaches the health, and events report misses
 * and heals. Power is worked out from variables that belong to the attacker plus his bonuses
 * against bosses. Aiming needs a level that lists the enemies, and walls that can hide them.
 */
#include "battle/actors/combat/Combat.h"

#include "battle/actors/Arena.h"
#include "battle/actors/combat/ImpactReceiver.h"
#include "battle/actors/enemies/EnemyBoss.h"

using testing::ElementsAre;

using CombatTest = Arena;
static constexpr auto None = IFloatVariable::RoundModeType::None;

TEST_F(CombatTest, HitsAreFilteredMissAndKillOnce) {
    auto& dummy = Place({0, 0, 0}, BattleSide::Enemy());
    auto hit = [&](int value, AttackType type = AttackType::Default, bool isDeadShot = false) {
        return dummy.TakeDamage("test", nullptr, {value, false, isDeadShot}, type);
    };
    // A middleware that returns nothing cancels the hit. It works until it is disposed, so the
    // later hits get through.
    auto shield = dummy.AddDamageMiddleware([](auto&) { return std::nullopt; });
    EXPECT_FALSE(hit(10));
    EXPECT_TRUE(hit(10, AttackType::Default, true)) << "a dead shot asks nobody";
    shield->Dispose();
    EXPECT_FALSE(hit(0));

    dummy.missPercent.SetValue(100);
    int misses = 0;
    Runtime::EventService().Battle.MissEnemy.Subscribe([&](auto&) { ++misses; });
    EXPECT_FALSE(hit(10));
    EXPECT_TRUE(hit(10, AttackType::PassiveEnchantment)) << "poison never misses";
    EXPECT_EQ(misses, 1);

    dummy.missPercent.SetValue(0);
    // Two hits of 10 have left 80 of the 100. The first 200 takes only these 80 and kills; the
    // second changes nothing and is no second death.
    hit(200);
    hit(200);
    EXPECT_EQ(dummy.deaths, 1);
    EXPECT_THAT(dummy.deltas, ElementsAre(-10, -10, -80, 0));
}

TEST_F(CombatTest, HealsUpToItsMaximum) {
    auto& dummy = Place({0, 0, 0}, BattleSide::Enemy());
    int healed = 0;
    Runtime::EventService().Battle.HealEnemy.Subscribe([&](auto& heal) { healed = heal.value; });
    dummy.hp.SetValue(90);
    dummy.Heal(30);
    EXPECT_EQ(dummy.hp.Value(), 100);
    EXPECT_EQ(healed, 10);
    // Health is full already, yet the event carries half of the maximum, 50.
    dummy.HealPercent(0.5f);
    EXPECT_EQ(healed, 50) << "tells what it gave, not what was missing";
}

TEST_F(CombatTest, PowerIsRoundedCriticalAndDeadly) {
    // Power never rounds down to nothing here, and halves go to the even neighbour: 2.5 to 2, but
    // 3.5 to 4.
    EXPECT_EQ(Attacker::RoundPowerValue(0.3f), 1);
    EXPECT_EQ(Attacker::RoundPowerValue(2.5f), 2);
    EXPECT_EQ(Attacker::RoundPowerValue(3.5f), 4);

    auto& boss = Place({0, 0, 0}, BattleSide::Enemy());
    boss.Owner().Add<EnemyBoss>();
    auto& attacker = *Place({0, 0, 1}, BattleSide::Player1()).Owner().Find<Attacker>();
    // The attacker keeps pointers to these, so they have to live as long as he calculates.
    RuntimeFloatVariable power(None, 10), chance(None), factor(None);
    chance.SetValue(0);
    factor.SetValue(2);
    attacker.power = &power;
    attacker.criticalPercent = &chance;
    attacker.criticalMultiplicator = &factor;
    attacker.plusBossCriticalChance.SetValue(100);
    attacker.plusBossCriticalMultiplicator.SetValue(1);
    // The chance is 0 + 100 percent and the factor 2 + 1, so 10 becomes 30. Poison below gets
    // neither and stays at 10.
    EXPECT_EQ(attacker.CalculatePower(1, AttackType::Default, false, boss).value, 30);
    EXPECT_EQ(attacker.CalculatePower(1, AttackType::PassiveEnchantment, false, boss).value, 10);
    attacker.deadShotPercent.SetValue(100);
    EXPECT_EQ(attacker.CalculatePower(1, AttackType::Default, false, boss).value, 100) << "all that the target has";
}

TEST_F(CombatTest, AimsAtTheNearestWhoIsNotHiddenByAWall) {
    auto& hero = *Place({0, 0, 0}, BattleSide::Player1()).Owner().Find<Attacker>();
    auto& near = Place({0, 0, 4}, BattleSide::Enemy());
    auto& level = Object::Make("level").Add<TestLevel>();
    // The attacker finds his targets through the level, so it has to be in place before he aims.
    Runtime::OnBattle().LevelController = &level;
    level.enemies = {&near};
    Wall({0, 0.5f, 2}, {1, 1, 1});
    EXPECT_EQ(hero.FindAimObject(), &near);
    EXPECT_FALSE(hero.FindFullAimObject().isTempTarget) << "the only one is aimed at wherever he is";

    auto& far = Place({-5, 0, 0}, BattleSide::Enemy());
    level.enemies.push_back(&far);
    // He is 5 away and the other only 4, but the nearer one is behind the wall.
    EXPECT_EQ(hero.FindAimObject(), &far);
    Wall({-2, 0.5f, 0}, {1, 1, 1});
    // Now both are hidden, so distance decides again, and the aim is marked as temporary.
    EXPECT_EQ(hero.FindAimObject(), &near);
    EXPECT_TRUE(hero.FindFullAimObject().isTempTarget);
}

TEST_F(CombatTest, IsPushedAndComesToRest) {
    auto& dummy = Place({0, 0, 0}, BattleSide::Enemy());
    dummy.Owner().Add<ImpactReceiver>();
    test.Frames();
    // The upward part of the push must not lift him; only z may change.
    dummy.AddImpact({0, 5, 3}, 30);
    test.Seconds(2);
    float rest = dummy.Owner().Position().z;
    EXPECT_GT(rest, 0.5f);
    EXPECT_EQ(dummy.Owner().Position().y, 0);
    test.Seconds(1);
    EXPECT_EQ(dummy.Owner().Position().z, rest);
}
