/*
 * These tests check the effects that go with a shot: the flash at the hero's weapon, the coloured
 * splash on an enemy and the jolt of the enemy's picture. They trigger them by publishing an event
 * or by dealing damage, then look at the particles.
 */
#include "abilities/AbilityEvents.h"
#include "battle/actors/drops/DropBattle.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"

using ShotFeelTest = DropBattle;

TEST_F(ShotFeelTest, TheHerosWeaponFlashesOnceForAVolleyOfHisOwn) {
    auto& flash = *Hero().Owner().FindDeep("Muzzle")->Find<ParticleView>();
    auto fire = [](Object& by, const std::string& ability) {
        BattleEvents().BulletRoundEmission.Publish({.host = by, .abilityName = ability});
    };
    fire(Foe(0).Owner(), "StraightShot");
    fire(Hero().Owner(), "Broadside");
    EXPECT_TRUE(flash.particles.empty());
    // With Might picked up, one volley is announced twice, as StraightShot and as Might, but may
    // flash only once.
    Executor().Pickup(Make("Might"));
    test.Frames(2);
    for (auto* ability : {"StraightShot", "Might"}) fire(Hero().Owner(), ability);
    EXPECT_EQ(flash.particles.size(), 1u);
}

TEST_F(ShotFeelTest, AShotSplashesInTheColourOfTheEnemyWhoStaysWhereHeIs) {
    auto& enemy = Foe(0);
    enemy.hp.SyncValue(1000);
    auto& drops = *enemy.Owner().FindDeep("Drops")->Find<ParticleView>();
    auto* body = enemy.Owner().FindInChildren<ModelView>();
    const glm::vec3 place = enemy.Owner().Position(), stance = body->Owner().Position();
    // Damage from an enchantment must not splash, so the list is still empty when the real shot
    // lands.
    enemy.TakeDamage("Poisoned", &Attack(), {1, false, false}, AttackType::PassiveEnchantment);
    EXPECT_TRUE(drops.particles.empty());
    enemy.TakeDamage("StraightShot", &Attack(), {1, false, false}, AttackType::Default);
    ASSERT_FALSE(drops.particles.empty());
    EXPECT_EQ(drops.particles[0].colour, body->model->main);
    test.Frames(2);
    // Only the picture moves back, while the enemy's own position stays exactly the same.
    EXPECT_GT(body->Owner().Position().z, stance.z + 0.1f);
    EXPECT_EQ(enemy.Owner().Position(), place);
}
