/*
 * Puts enchantments on fighters and checks what they change while they last and what is left when
 * they end. Most tests execute an ability on the hero, look at his states, stats or health, or
 * strike him to see whether it has an effect, and then let time pass or remove it. The common rule
 * is that an ending enchantment takes back its own share and nothing else, so other enchantments
 * and changes made in the meantime stay.
 */
#include <fmt/format.h>

#include "abilities/AbilityBattle.h"
#include "abilities/AbilityEvents.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "engine/draw/models/ModelView.h"
#include "engine/physics/CharacterController.h"
#include "engine/world/Template.h"

using testing::ElementsAre;
using testing::FloatEq;
using testing::IsEmpty;

class EnchantmentTest : public AbilityBattle {
protected:
    /// Hits the hero with `value` damage. Returns whether that had an effect.
    bool Hit(int value) { return hero.TakeDamage("test", nullptr, {value, false, false}, AttackType::Default); }
};

TEST_F(EnchantmentTest, IsAppliedOnceAndRemovedCompletely) {
    std::vector<std::string> told;
    Disposables listening;
    auto& battle = Runtime::EventService().Battle;
    listening += battle.AbilityEnchantmentApplyEnemy.Subscribe([&](auto& event) { told.push_back("+" + event.id); });
    listening += battle.AbilityEnchantmentCancelEnemy.Subscribe([&](auto& event) { told.push_back("-" + event.id); });
    auto& view = hero.Owner().Add<ModelView>();

    auto calm =
        Describe(R"({id: calm, type: Enchantment, enchantment: {useLifeTime: true, lifeTime: 0.5, doHidden: true,
                             doStunned: true, fxMaterial: good, allowWalkThroughEnemies: true}})");
    Execute(*calm, hero);
    // The second run finds the same enchantment on him and adds nothing, so a single "+calm" is
    // told.
    Execute(*calm, hero);
    EXPECT_TRUE(self.Hidden() && self.Stunned());
    EXPECT_EQ(view.tint, ReadColour("good"));
    test.Seconds(0.4);
    EXPECT_FALSE(view.IsEnabled());
    test.Seconds(0.5);
    EXPECT_FALSE(self.Hidden() || self.Stunned());
    EXPECT_EQ(view.tint.a, 0);
    EXPECT_EQ(view.opacity, 1);
    EXPECT_THAT(told, ElementsAre("+calm", "-calm"));

    calm->enchantment.useLifeTime = false;
    // Now it may be applied twice, yet the two runs are told as one pair of events, and one
    // removal takes everything off: the second returns false.
    calm->enchantment.allowMultipleUse = true;
    Execute(*calm, hero);
    Execute(*calm, hero);
    EXPECT_TRUE(self.UnApplyEnchantment(*calm));
    test.Frames(2);
    EXPECT_THAT(told, ElementsAre("+calm", "-calm", "+calm", "-calm"));
    EXPECT_FALSE(self.UnApplyEnchantment(*calm));

    hero.Owner().Add<EnemyBoss>();
    Execute(*calm, hero);
    EXPECT_FLOAT_EQ(view.tint.a, 0.4f) << "a boss keeps most of his own colours";
}

TEST_F(EnchantmentTest, AStateEndsWithTheLastEnchantmentThatSetIt) {
    Enemy({0, 0, 3});
    auto& controller = hero.Owner().Add<CharacterController>();
    // The time is part of the id, so these count as two different enchantments. With one id the
    // second would be ignored as a repeat.
    for (auto* time : {"0.3", "0.8"})
        Execute(*Describe(fmt::format("{{id: for{0}, type: Enchantment, enchantment: {{useLifeTime: true, lifeTime: "
                                      "{0}, doHidden: true, doStunned: true, doUnbreakable: true, "
                                      "doIgnoreObstaclesDamage: true, allowWalkThroughEnemies: true}}}}",
                                      time)),
                hero);
    // After 0.5 seconds the shorter one has ended and the longer still holds every state. After 1
    // second both are gone. Clearing a state at the first end would fail the first round.
    for (bool lasts : {true, false}) {
        test.Seconds(0.5);
        EXPECT_EQ(self.Hidden(), lasts);
        EXPECT_EQ(self.Stunned(), lasts);
        EXPECT_EQ(self.CantDamageByObstacles(), lasts);
        EXPECT_EQ(Hit(1), !lasts);
        // He has to start from 0 in each round, because in the first he walks through the enemy at
        // 3 and gets to 6. In the second the enemy stops him.
        hero.Owner().SetPosition({0, 0, 0});
        controller.Move({0, 0, 6});
        EXPECT_EQ(hero.Owner().Position().z > 5, lasts);
    }
}

TEST_F(EnchantmentTest, EndsWithTheFightersDeathUnlessSetToGoOn) {
    auto shield = Describe("{id: shield, type: Enchantment, enchantment: {doUnbreakable: true}}");
    for (bool goesOn : {false, true}) {
        self.goesOnWhenDead = goesOn;
        Execute(*shield, hero);
        EXPECT_FALSE(Hit(10));
        hero.Die();
        test.Frames(2);
        // The first shield ends with his death, so the second round applies a new one, and that
        // one outlives it.
        EXPECT_EQ(self.Unbreakable(), goesOn);
        hero.Resurrect();
    }
    // The last shield is still on him here, so the scene changes while an enchantment is running.
    Engine::Scenes().LoadNow("Field");
    EXPECT_EQ(Runtime::OnBattle().BulletWorld->Bullets().size(), 0u) << "the new battle has begun without it";
}

TEST_F(EnchantmentTest, ChangesStatsAndRestoresThem) {
    // The full value is 100 and the current one 80, so that the test can tell which of them the
    // bonus is taken from.
    self.power.SyncValue(100);
    self.power.SetValue(80);
    auto rage = Describe(R"({id: rage, type: Enchantment, enchantment: {useLifeTime: true, lifeTime: 0.2, stats: [
                             {type: Power, value: 1.5}, {type: AttackSpeed, action: Add, value: 0.2}]}})");
    Execute(*rage, hero,
            AbilityContext().WithEnchantmentDamageMultiplicator(1.2f).WithEnchantmentAttackSpeedMultiplicator(1.1f));
    // 1.5 * 1.2 = 1.8, so 0.8 of the full 100 is added to the current 80, which gives 160.
    EXPECT_THAT(self.power.Value(), FloatEq(80 + 100 * 0.8f));
    // 0.2 * 1.2 * 1.1 = 0.264 is added to 1.
    EXPECT_THAT(self.speed.Value(), FloatEq(1.264f)) << "the bonus to damage counts for what stands below it, too";
    // A change during the enchantment has to survive it: 165 less the bonus of 80 is 85. Putting
    // back the old value would give 80.
    self.power.SetValue(self.power.Value() + 5);
    test.Seconds(0.3);
    EXPECT_THAT(self.power.Value(), FloatEq(85));
    EXPECT_THAT(self.speed.Value(), FloatEq(1));

    auto fury = Describe(R"({type: Enchantment, enchantment: {statsEnabledRules: true, statsEnabledHP: true,
                             statsEnabledHPRange: [0, 50], stats: [{type: Power, action: Set, value: 200}]}})");
    Execute(*fury, hero);
    // Each pair is a health and the power expected at it. The rule is checked again while the
    // enchantment runs, so leaving the range of 0 to 50 brings back the 85.
    for (auto [health, power] : {std::pair(60, 85), {40, 200}, {55, 85}}) {
        hero.hp.SetValue(float(health));
        test.Frames(2);
        EXPECT_THAT(self.power.Value(), FloatEq(float(power))) << health;
    }

    auto broken = Describe("{enchantment: {stats: [{value: 0, affectInitial: true}]}}");
    // Undoing a factor means dividing by it, so 0 is refused on loading, before any fighter's
    // value can be lost.
    EXPECT_EQ(FailureOf([&] { broken->OnLoad(); }), "a full value can't be multiplied by 0: that can't be undone");
}

TEST_F(EnchantmentTest, ShieldsReduceDamageAndExecuteAbilities) {
    // Each part takes its share of what the one before has left: 100, 50, 25. The third takes
    // nothing off and passes on 30 per cent of the whole hit, so thorns does 30.
    auto shield = Describe(R"({id: shield, type: Enchantment, enchantment: {useShield: true, shieldItems: [
                               {percent: 50}, {percent: 50}, {percent: 30, action: ExecuteAbility}]}})");
    shield->enchantment.shieldItems.back().executeAbility = {
        {.switchTarget = true,
         .switchDamage = true,
         .ability = Describe("{id: thorns, type: Enchantment, enchantment: {target: Target, damageType: Default}}")}};
    Execute(*shield, hero);
    auto& enemy = Enemy({0, 0, 3});
    // The attacker is given, unlike in Hit, because switchTarget needs somebody to turn thorns
    // against.
    hero.TakeDamage("bite", enemy.Owner().Find<Attacker>(), {100, false, false}, AttackType::Default);
    EXPECT_THAT(hero.hits, ElementsAre(25));
    EXPECT_FALSE(Hit(1)) << "nothing is left of it";
    test.Frames(3);
    EXPECT_THAT(enemy.hits, ElementsAre(30)) << "of the whole hit";
}

TEST_F(EnchantmentTest, DeathsHealTheHeroAndHitsSetOffMore) {
    auto& enemy = Enemy({0, 0, 3});
    auto drain = Describe(R"({type: Enchantment, enchantment: {useVampire: true, vampirePercent: 10, doOnHit: true,
                              doOnHitEventSource: Enemy}})");
    Execute(*drain, hero);
    hero.hp.SetValue(50);
    // Nobody dies here, the event alone is published. The heal is 10, while 10 per cent of the 50
    // that he has left would be 5.
    Runtime::EventService().Battle.GenericDieEnemy.Publish({enemy, {}});
    EXPECT_EQ(hero.hp.Value(), 60);
    Runtime::EventService().Battle.GenericDieEnemy.Publish({hero, {}});
    EXPECT_EQ(hero.hp.Value(), 60) << "not for his own side";
}

TEST_F(EnchantmentTest, PoisonHurtsInItsTimeUntilItMisses) {
    auto& enemy = Enemy({0, 0, 3});
    self.others = {&enemy};
    auto poison = Describe(R"({type: Enchantment, enchantment: {target: Target, damageType: Absolute,
                               damageCoefficient: 3, ratePerTarger: 5}})");
    Execute(*poison, hero);
    test.Seconds(0.5);
    // 5 times a second means at 0, 0.2 and 0.4.
    EXPECT_THAT(enemy.hits, ElementsAre(3, 3, 3));
    // The next blow misses, and that ends the poison for good: with the chance back at 0 nothing
    // more comes.
    enemy.missPercent.SetValue(100);
    test.Seconds(0.5);
    enemy.missPercent.SetValue(0);
    test.Seconds(0.5);
    EXPECT_THAT(enemy.hits, ElementsAre(3, 3, 3));
}

TEST_F(EnchantmentTest, AnExtraLifeTurnsTheLastHitIntoAHeal) {
    Execute(*Describe("{type: Enchantment, enchantment: {extraLife: true, extraLifeHPPercent: 0.3}}"), hero);
    // 15 would kill him at 10. Instead the hit has no effect and he is set to 30. The share is
    // written as 0.3 here, not as 30.
    hero.hp.SetValue(10);
    EXPECT_FALSE(Hit(15));
    EXPECT_EQ(hero.hp.Value(), 30);
    EXPECT_FALSE(Hit(100)) << "for a moment nothing hurts";
    // Long enough for the protection to pass. The extra life is used up, so the next hit of 100
    // kills him.
    test.Seconds(5);
    EXPECT_TRUE(Hit(100));
    EXPECT_TRUE(hero.isDie);
}

TEST_F(EnchantmentTest, ARevivedHeroIsUnbreakableForThreeSeconds) {
    auto& player = *LoadAsset<Template>("Hero")->Copy().Find<Player>();
    auto hit = [&] { return player.TakeDamage("test", nullptr, {10, false, false}, AttackType::Default); };
    player.Die();
    // He has to be alive before the ability is executed, since a dead owner runs nothing but child
    // abilities.
    player.Resurrect();
    player.Attack()->ExecuteAbility(*LoadAsset<Ability>("unbreakableRevive"));
    EXPECT_FALSE(hit());
    test.Seconds(3.1);
    EXPECT_TRUE(hit());
}
