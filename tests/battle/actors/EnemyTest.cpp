/*
 * Puts enemies into a simulated arena with a hero, lets frames or seconds pass, then checks where
 * they stand, what health they have lost and which events they raised. An enemy comes either from
 * Bring, which hands over one that already fights, or from designer data written as YAML in the
 * test, whose Create leaves it switched off. Some effects need a few frames to show, while a check
 * straight after a call demands the effect at once. Several tests tell the enemy's own place from
 * that of its drawn body, because the body can move alone.
 */
#include "battle/actors/enemies/Enemy.h"

#include "battle/actors/EnemyArena.h"
#include "battle/actors/combat/HitEffect.h"
#include "battle/actors/combat/MatterTo.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyMovementController.h"
#include "engine/animation/Animator.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/models/ModelView.h"

using testing::ElementsAre;

namespace {

struct EnemyTest : EnemyArena {
    // Without an attacker, bonuses that belong to one stay out of the sum, so the plain value is
    // what counts. The result is TakeDamage's own.
    static bool Hit(Combat& fighter, int value = 10, bool isCritical = false, Attacker* from = nullptr) {
        return fighter.TakeDamage("test", from, {value, isCritical, false}, AttackType::Default);
    }
    // Strict reading makes a test's YAML fail on mistakes instead of passing them over. Each call
    // builds fresh data, so tests can't change each other's stats.
    static std::shared_ptr<EnemyDesignerData> Design(std::string_view yaml) {
        auto data = std::make_shared<EnemyDesignerData>();
        Read(ParseYaml(yaml, "test"), *data, {.document = "test", .strict = true});
        return data;
    }
};

}  // namespace

TEST_F(EnemyTest, FightsFromWhenItIsSwitchedOnUntilItIsSwitchedOff) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    std::vector<std::string> heard;
    auto& events = Runtime::EventService().Battle;
    // Bring has switched the enemy on before anyone listens, so that first start isn't in the
    // list.
    events.EnemyEnabled.Subscribe([&](Enemy&) { heard.push_back("on"); });
    events.EnemyDisabled.Subscribe([&](Enemy&) { heard.push_back("off"); });
    // It is on already, so this raises no event: the list checked at the end begins with "off".
    enemy.Enable(true);
    test.Seconds(1);
    EXPECT_LT(Apart(enemy), 7) << "it comes after the hero";

    enemy.Enable(false);
    // Repeated on purpose: a second switch-off must not add a second "off".
    enemy.Enable(false);
    glm::vec3 stands = Place(enemy);
    test.Seconds(0.5);
    EXPECT_EQ(Place(enemy), stands);
    EXPECT_FALSE(enemy.CanAim());
    // While this flag is set, Enable(true) is refused and raises no event either; the one "on" in
    // the list comes from the call after the flag is cleared.
    enemy.denyAutoEnable = true;
    enemy.Enable(true);
    EXPECT_FALSE(enemy.Enabled());
    enemy.denyAutoEnable = false;
    enemy.Enable(true);
    EXPECT_THAT(heard, ElementsAre("off", "on"));
}

TEST_F(EnemyTest, AStunHoldsItUntilItEnds) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    // It has to be on the move first, or standing still under the stun would prove nothing.
    test.Seconds(0.5);
    enemy.Stun(true);
    glm::vec3 stands = Place(enemy);
    test.Seconds(1);
    EXPECT_LT(glm::distance(Place(enemy), stands), 0.05f);
    // A stunned enemy stays a valid target and still takes damage, unlike one that is switched
    // off.
    EXPECT_TRUE(enemy.CanAim());
    EXPECT_TRUE(Hit(enemy));
    enemy.Stun(false);
    test.Seconds(0.5);
    EXPECT_GT(glm::distance(Place(enemy), stands), 0.5f);

    // The order matters: the stun ends only after the switch-off, and ending it must not start the
    // behaviour tree again.
    enemy.Stun(true);
    enemy.Enable(false);
    enemy.Stun(false);
    test.Seconds(0.5);
    EXPECT_FALSE(Tree(enemy).IsRunning()) << "one that is switched off isn't woken by the end of a stun";
}

TEST_F(EnemyTest, APushBeforeOrDuringAStunMovesItAtOnceAndOnlyOnce) {
    // The first pass pushes and then stuns; the second pushes an enemy that is stunned already and
    // stuns it once more.
    for (bool isStunned : {false, true}) {
        // A tree that only waits 99 seconds never walks, so a change of place can come from the
        // push alone.
        auto& enemy = Bring({0, 0, 5}, "BDTimerDecision: {duration: 99}");
        test.Seconds(0.4);
        enemy.Stun(isStunned);
        enemy.AddImpact({0, 0, 1}, 30);
        enemy.Stun(true);
        test.Seconds(2);
        float lies = Place(enemy).z;
        // It started at z = 5, so it has slid more than 0.3 although the stun was on.
        EXPECT_GT(lies, 5.3f) << isStunned;
        enemy.Stun(false);
        test.Seconds(1);
        // A push kept back until the stun ends would show up here as a second slide.
        EXPECT_NEAR(Place(enemy).z, lies, 0.05f) << isStunned;
        enemy.Owner().Destroy();
    }
}

TEST_F(EnemyTest, RestsWhileNobodyIsThereToFight) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    test.Frames(2);
    EXPECT_EQ(enemy.target, hero);
    hero->Die();
    // The loss of the target is noticed in the frames after the death, not within Die().
    test.Frames(2);
    EXPECT_FALSE(enemy.target);
    EXPECT_FALSE(Tree(enemy).IsRunning());
    hero->Resurrect();
    test.Frames(2);
    EXPECT_TRUE(Tree(enemy).IsRunning());
    // The tree reads its own variable and not enemy.target, so the variable has to point at the
    // hero again as well.
    EXPECT_EQ(Tree(enemy).variables.Find<Ref<Object>>("Target")->Get(), &hero->Owner());
}

TEST_F(EnemyTest, HeroesHaveBonusesAgainstBossesAndOthers) {
    auto& attack = *hero->Attack();
    attack.attackPlusForBoss.SetValue(2);
    attack.multipleAttackPlusForBoss.SetValue(0.5f);
    attack.criticalPlusDamage.SetValue(3);
    auto& boss = Bring("Warden", {0, 0, 8});
    float full = boss.hp.Value();
    Hit(boss, 10, false, &attack);
    // The flat bonus comes before the multiplier: (10 + 2) * (1 + 0.5) = 18.
    EXPECT_EQ(full - boss.hp.Value(), 18);
    Hit(boss, 10, true, &attack);
    // The critical bonus is added last and isn't multiplied: 18 + 3 = 21. Inside the brackets it
    // would have given 22.5.
    EXPECT_EQ(full - boss.hp.Value(), 18 + 21);
    Hit(boss, 10);
    EXPECT_EQ(full - boss.hp.Value(), 18 + 21 + 10) << "nobody else has them";
}

TEST_F(EnemyTest, ItsAnimationsFollowItsSpeeds) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    auto& animator = *enemy.Owner().Find<Animator>();
    // Sets the base that the animation's pace is measured against: 3 / 4 gives the 0.75 expected
    // below.
    enemy.movementSpeed.SyncValue(4);
    enemy.movementSpeed.SetValue(3);
    enemy.attackSpeed.SetValue(enemy.attackSpeed.InitialValue * 1.25f);
    EXPECT_NEAR(animator.Number("Speed"), 0.75, 0.001);
    EXPECT_NEAR(animator.Number("AttackSpeed"), 1.25, 0.001);
    // The animator follows a change of speed at once, but the agent is given frames to take it
    // over.
    test.Frames(2);
    EXPECT_EQ(enemy.Owner().Find<NavAgent>()->speed, 3);
    enemy.movementSpeed.SetValue(-1);  // can happen when two effects slow the enemy down
    test.Frames(2);
    // A negative speed counts as 0 for both the agent and the animation; a plain ratio would play
    // the run backwards at -1 / 4.
    EXPECT_EQ(enemy.Owner().Find<NavAgent>()->speed, 0);
    EXPECT_EQ(animator.Number("Speed"), 0);
}

TEST_F(EnemyTest, DiesOnceAndIsRemovedAfterItsDeathAnimation) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    auto& held = Bring("Biter", {2, 0, 8});
    auto& silent = Bring("Biter", {4, 0, 8});
    // Holds back the end of the death: this enemy stays in the scene until the flag is set again.
    held.allowDieAnimation = false;
    std::vector<bool> silences;
    Runtime::EventService().Battle.GenericDieEnemy.Subscribe(
        [&](auto& death) { silences.push_back(death.visual.silence); });
    Hit(enemy, 5000);
    // The second deadly hit strikes a dead enemy and must not announce another death. The list
    // therefore has three entries for four blows: one for each enemy, with only the silent kill
    // marked as silent.
    Hit(enemy, 5000);
    Hit(held, 5000);
    silent.SilenceInstantKill();
    EXPECT_THAT(silences, ElementsAre(false, false, true));
    EXPECT_FALSE(enemy.Enabled());
    // Death is final for Enable(): the call is ignored.
    enemy.Enable(true);
    EXPECT_FALSE(enemy.Enabled());
    // The death takes time: the object is still active after 0.3 seconds and gone by 1.8.
    test.Seconds(0.3);
    EXPECT_TRUE(enemy.Owner().IsActive());
    test.Seconds(1.5);
    EXPECT_TRUE(enemy.dieFxComplete);
    EXPECT_FALSE(enemy.Owner().IsActive());
    EXPECT_TRUE(held.Owner().IsActive());
    held.allowDieAnimation = true;
    test.Frames(2);
    EXPECT_TRUE(held.dieFxComplete);
    // A silent kill skips the death effect, so its completion is never reported.
    EXPECT_FALSE(silent.dieFxComplete);
}

TEST_F(EnemyTest, ItsBodyFliesFromTheAttackerUpToAWall) {
    auto& free = Bring("Biter", {0, 0, 3});
    auto& atWall = Bring("Biter", {5, 0, 0});
    // The attacker has to be passed, since the body flies away from him. One enemy has open ground
    // behind it, the other stands close to a wall.
    for (auto* enemy : {&free, &atWall})
        enemy->TakeDamage("shot", hero->Attack(), {5000, false, false}, AttackType::Default);
    test.Seconds(0.5);
    // Measures how far the drawn body has got from the enemy's own place, on the ground plane, so
    // height doesn't count.
    auto flown = [](Enemy& enemy) {
        return glm::distance(Flat(enemy.Owner().FindInChildren<ModelView>()->Owner().Position()), Place(enemy));
    };
    EXPECT_GT(flown(free), 1.5f);
    EXPECT_LT(flown(atWall), 0.5f);
}

TEST_F(EnemyTest, WhatIsDrawnBesideItsBodyEndsWithItsLife) {
    auto& fuse = Bring("Fuse", {3, 0, 5});
    auto* sparks = fuse.Owner().FindDeep("Sparks")->Find<ArenaDrawer>();
    EXPECT_TRUE(sparks->IsEnabled());
    fuse.Die();
    // No frame passes after Die(), so the drawer has to be switched off within that call.
    EXPECT_FALSE(sparks->IsEnabled());
}

TEST_F(EnemyTest, AShotKnocksBackItsBodyButNotItself) {
    auto& enemy = Bring({0, 0, 4}, "BDTimerDecision: {duration: 9}");
    auto& body = enemy.Owner().FindInChildren<ModelView>()->Owner();
    test.Seconds(0.5);
    const glm::vec3 rest = body.Position(), stands = Place(enemy);
    // The second shot lands while the body is still pushed back. Both are measured from the same
    // rest position, so knocks that added up would give about 0.7 instead of 0.35.
    for (int shot = 0; shot < 2; ++shot) {
        Hit(enemy, 1, false, hero->Attack());
        test.Frames(2);
        EXPECT_NEAR(body.Position().z - rest.z, 0.35, 0.1);
    }
    test.Seconds(0.5);
    EXPECT_LT(glm::distance(body.Position(), rest), 0.01f);
    // Compared exactly: the enemy itself must not shift at all, only the body does.
    EXPECT_EQ(Place(enemy), stands);
}

TEST_F(EnemyTest, AHitSquashesItsBodyAndTwoHitsOverlap) {
    auto& enemy = Bring({0, 0, 4}, "BDTimerDecision: {duration: 9}");
    auto& body = enemy.Owner().FindInChildren<ModelView>()->Owner();
    test.Seconds(0.5);
    const glm::vec3 rest = body.Local().scale;
    for (int hit = 0; hit < 2; ++hit) {
        // The first hit comes through real damage, the second straight from the effect while the
        // first may still be running.
        if (hit == 0)
            Hit(enemy, 1);
        else
            enemy.Owner().Find<HitEffect>()->TestHit();
        // Keeps the extremes over five frames, so the check doesn't depend on the frame in which
        // the squash is strongest.
        glm::vec3 least = rest, most = rest;
        for (int frame = 0; frame < 5; ++frame) {
            test.Frames();
            least = glm::min(least, body.Local().scale);
            most = glm::max(most, body.Local().scale);
        }
        EXPECT_LT(least.y, rest.y - 0.15f);
        EXPECT_GT(most.x, rest.x + 0.15f);
    }
    test.Seconds(0.4);
    // Compared exactly, because an overlapping hit that took the squashed scale for the resting
    // one would leave the body deformed for good.
    EXPECT_EQ(body.Local().scale, rest);
}

TEST_F(EnemyTest, TakesItsStatsFromTheNextLevelThatHasSome) {
    // The levels are out of order on purpose; the lookup must not rely on how they are listed.
    auto data = Design(R"(
model: Biter
scale: 2
stats:
  - {level: 5, health: 50}
  - {level: 1, health: 10, damage: 1, attackSpeed: 1, movementSpeed: 3, missChance: 0}
  - {level: 10, health: 100, damage: 4}
)");
    EXPECT_EQ(data->StatsAt(1).health.Value(), 10);
    // Level 3 has no entry, so the next one above it, level 5, supplies the health.
    EXPECT_EQ(data->StatsAt(3).health.Value(), 50);
    EXPECT_EQ(data->StatsAt(3).damage.Value(), 1) << "what is missing comes from below";
    // Above the highest entry the last one goes on applying, here that of level 10.
    EXPECT_EQ(data->StatsAt(12).damage.Value(), 4);
    EXPECT_THAT(FailureOf([&] { Design("model: Biter")->StatsAt(1); }),
                testing::HasSubstr("The balance has no enemy \"\""));

    // The pair multiplies health and damage of the level 10 entry: 100 * 1.5 = 150 and 4 * 2 = 8.
    // The level stays the 12 that was asked for.
    auto& enemy = data->Create(12, {1.5f, 2}, {0, 0, 5});
    EXPECT_FALSE(enemy.Enabled());
    EXPECT_EQ(enemy.level, 12);
    EXPECT_EQ(enemy.hp.Value(), 150);
    EXPECT_EQ(enemy.power.InitialValue, 8);
    EXPECT_NEAR(enemy.Owner().Find<CapsuleCollider>()->Height(), 3.6, 0.001);
}

TEST_F(EnemyTest, SpawnsOthersWhenItDies) {
    auto data = Design(R"(
model: Biter
dieSpawnConfig: {spawn: [{enemyData: Biter, count: 2, levelSameAsOwner: true}]}
stats: [{level: 1, health: 10, damage: 1, attackSpeed: 1, movementSpeed: 3, missChance: 0}]
)");
    auto& enemy = data->Create(7, {1, 1}, {0, 0, 5});
    test.Frames();  // calls OnStart() of the enemy's components
    Hit(enemy, 100);
    // Exactly the two young: the dead owner isn't counted among them.
    ASSERT_EQ(level.enemies.size(), 2u);
    auto* young = level.enemies[0]->Owner().Find<Enemy>();
    EXPECT_FALSE(young->Enabled());
    EXPECT_EQ(young->level, 7);
    // The young are still switched off here. Destroying their owner now shows that their start
    // doesn't depend on it.
    enemy.Owner().Destroy();
    test.Seconds(0.5);
    EXPECT_TRUE(young->Enabled()) << "whatever became of the one it came from";
    EXPECT_LT(glm::distance(Place(*young), {0, 0, 5}), 2.2f);
}

TEST_F(EnemyTest, ItsBarAndItsDeathFollowTheBossMarkerAndNotItsBody) {
    // Gives a body the marker of the other kind: a Biter marked as a boss and a Warden marked as a
    // simple enemy. Create leaves the enemy off, so the toggle switches it on.
    auto make = [&](std::string head) -> Enemy& {
        auto& enemy =
            Design(head + "stats: [{level: 1, health: 9, damage: 1, attackSpeed: 1, movementSpeed: 3, missChance: 0}]")
                ->Create(1, {1, 1}, {0, 0, 5});
        enemy.ToggleEnable();
        return enemy;
    };
    auto &promoted = make("model: Biter\nisBoss: Boss\n"), &humbled = make("model: Warden\nisBoss: Simple\n");
    EXPECT_FALSE(promoted.Owner().FindDeep("Health")->IsActive());
    EXPECT_TRUE(humbled.Owner().FindDeep("Health")->IsActive());
    EXPECT_EQ(MatterTo::FXName(humbled.Matter), "FX_HIT_rock");
    promoted.Die();
    humbled.Die();
    test.Seconds(2.2);
    EXPECT_TRUE(promoted.Owner().FindChild("BossDeath"));
    EXPECT_TRUE(humbled.Owner().FindChild("EnemyDeath"));
}

TEST_F(EnemyTest, ItsBodyNeitherRunsNorFliesWhileItAttacks) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    auto& body = *enemy.Owner().Find<EnemyAnimationController>();
    auto& legs = *enemy.Owner().Find<EnemyMovementController>();
    test.Seconds(0.6);
    EXPECT_TRUE(legs.IsRunning());
    EXPECT_GT(body.WalkRunBlend(), 0.5f);
    body.Attack();
    // Both requests are refused while the attack lasts, although the enemy was running just before
    // it.
    legs.SetIsRunning(true);
    legs.SetIsFlying(true);
    EXPECT_FALSE(legs.IsRunning() || legs.IsFlying());
    // The attack ends only with this call; from here on the same request to fly is accepted.
    body.OnAttackEnd();
    legs.SetIsFlying(true);
    EXPECT_TRUE(legs.IsFlying());
    enemy.Die();
    EXPECT_TRUE(body.IsDead());
}

TEST_F(EnemyTest, ABodyWithoutAPaceOfItsOwnStillMoves) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    auto& body = *enemy.Owner().Find<EnemyAnimationController>();
    // A run speed of 0 can't serve as a divisor, so the pace falls back to 1.
    body.initialRunSpeed = 0;
    body.SetAttackSpeedMul(1.5f);
    body.SetSpecialAttackSpeed(3);
    enemy.attackSpeed.SetValue(enemy.attackSpeed.InitialValue * 2);
    EXPECT_EQ(body.RunSpeed(), 1);
    // Twice the initial attack speed times the multiplier: 2 * 1.5 = 3. The special attack keeps
    // the 3 it was given and isn't doubled.
    EXPECT_EQ(body.AttackSpeed(), 3);
    EXPECT_EQ(body.SpecialAttackSpeed(), 3);
}

TEST_F(EnemyTest, EqualsThoseOfItsKind) {
    auto& enemy = Bring("Biter", {0, 0, 8});
    // Two separate objects are equal when they are of the same kind; null equals nothing.
    EXPECT_TRUE(enemy.Equals(&Bring("Biter", {2, 0, 8})));
    EXPECT_FALSE(enemy.Equals(&Bring("Warden", {4, 0, 8})));
    EXPECT_FALSE(enemy.Equals(nullptr));
    EXPECT_EQ(enemy.BattleSide().ToString(), "BattleSide[Enemy]");
}
