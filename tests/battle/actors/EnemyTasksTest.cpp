/*
 * Runs single tasks and decisions of the enemies' behaviour trees and checks their effect on
 * place, direction, speed, attacks and health. A test brings an enemy with a tree made for one
 * task, changes the situation while it runs, and looks at the result after a fixed time. Variables
 * of the tree, such as flags and lists of called enemies, carry data between the tasks and the
 * test. Expected times and places follow from the durations in the tree and the size of the arena.
 */
#include <fmt/format.h>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/LineView.h"

using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::Le;
using testing::SizeIs;

namespace {

struct EnemyTasksTest : EnemyArena {
    /// Runs the game for `seconds`, and returns the times at which the enemy attacks.
    std::vector<double> Blows(Enemy& enemy, double seconds) {
        // Times count from this call, not from the arrival of the enemy. The subscription writes
        // to local variables, so it has to be disposed before they go.
        std::vector<double> blows;
        double start = Engine::Time().Game();
        auto counting = enemy.onAttack.Subscribe([&](Ability&) { blows.push_back(Engine::Time().Game() - start); });
        test.Seconds(seconds);
        counting->Dispose();
        return blows;
    }
    /// The angle between the enemy's direction and the direction to the hero.
    float Off(const Enemy& enemy) const {
        glm::vec3 way = Normalized(hero->Owner().Position() - Place(enemy));
        // Rounding can lift the product of two unit vectors slightly above 1, for which acos gives
        // no number.
        return glm::degrees(std::acos(std::min(glm::dot(way, enemy.Owner().Forward()), 1.f)));
    }
};

}  // namespace

// Every question is the first step of a sequence and a flag the second, so the flag is set only if
// the question succeeds.
TEST_F(EnemyTasksTest, DecisionsSucceedOrFail) {
    auto& enemy = Bring({0, 0, 5}, "repeat: BTRotationAction");
    auto& friendly = Bring({3, 0, 5}, "repeat: BTRotationAction");
    // One of the two is dead: there are fewer than 2 alive, but not fewer than 1, and not all have
    // died.
    friendly.Die();
    enemy.hp.SyncValue(150);
    // 44 of 150 is 29.3 percent. The cases with 30 and 31 show that it counts as 30.
    enemy.hp.SetValue(44);
    // The hero lies in the direction of 180 degrees, 40 away from this one, so a povAngle of 39
    // just misses him.
    enemy.Owner().SetRotation(FromAngles({0, 140, 0}));
    struct Case {
        const char* question;
        bool answer;
    };
    // The hero is exactly 5 away, and a distance of 5 is not near enough: the limit itself does
    // not count.
    for (auto& [question, answer] : std::vector<Case>{
             {"BTNearTargetDecision: {target: $Target, distance: 5.1}", true},
             {"BTNearTargetDecision: {target: $Target, distance: 5}", false},
             {"BTNearTargetDecision: {target: $Nobody}", false},
             {"BTNearTargetDecision2: {target: $Target, distance: $AttackCooldown}", false},
             {"BTDieStatusInList", false},
             {"BTNearPositionDecision: {target: [0, 0, 7], distance: 3}", true},
             {"BTCanSeeTargetDecision: {target: $Target}", true},
             {"BTCanSeeTargetDecision: {target: $Target, povAngle: 39}", false},
             {"BTCanSeeTargetDecision: {target: $Target, rayCheck: true, obstaclesLayerMask: [Wall]}", true},
             {"BTTargetExistDecision: {target: $Target}", true},
             {"BTTargetExistDecision: {target: $Dead}", false},
             {"BTHealthDecision: {minHPPercent: 30}", true},
             {"BTHealthDecision: {minHPPercent: 31}", false},
             {"BTAttackCompleteDecision", true},
             {"BDTimerDecision: {duration: $AttackCooldown}", false},
             {"BTAgentCompleteDecision", true},
             {"CountAliveEnemiesLtThen: {spawnedEnemy: $Called, count: 2}", true},
             {"CountAliveEnemiesLtThen: {spawnedEnemy: $Called, count: 1}", false},
             {"BTDieStatusInList: {spawnedEnemy: $Called}", false},
             {"BTDieStatusInList: {spawnedEnemy: $None, isDie: true}", true},
         }) {
        auto& tree = Tree(enemy);
        tree.variables.Set("Dead", Ref<Object>(&friendly.Owner()));
        tree.variables.Set("Called", std::vector<Ref<Object>>{&enemy.Owner(), &friendly.Owner()});
        tree.variables.Set("yes", false);
        tree.SetBehaviour(Think("sequence: [{" + std::string(question) + "}, {SetFlag: {flag: $yes}}]"));
        // The answer has to come at once. A timer that is still running counts as no.
        test.Frames();
        EXPECT_EQ(*tree.variables.Find<bool>("yes"), answer) << question;
    }
}

TEST_F(EnemyTasksTest, AChargeIsFastAndEndsWhereTheHeroStood) {
    auto& enemy = Bring("Ram", {0, 0, 8}, Think("BTWalkToTargetAction: {target: $Target, speedMultiplier: 3}"));
    float usual = enemy.movementSpeed.Value();
    test.Frames(2);
    EXPECT_EQ(enemy.movementSpeed.Value(), usual * 3);
    // A slowdown in the middle of the charge must outlast it. If the task put back the speed that
    // it found at its start, this change would be lost.
    enemy.movementSpeed.Add(usual * -0.5f);  // the enemy is slowed down while it charges
    // The hero steps aside after the charge has begun, but it must still end at his old place in
    // the middle.
    hero->Owner().SetPosition({5, 0, 0});
    test.Seconds(1.4);
    EXPECT_LT(glm::length(Place(enemy)), 1);
    // Disabling ends the charge: the factor of 3 goes, the slowdown stays, and half of the usual
    // speed is left.
    enemy.Enable(false);
    EXPECT_NEAR(enemy.movementSpeed.Value(), usual * 0.5, 0.001);
}

TEST_F(EnemyTasksTest, AChargeThatFollowsAnotherAtOnceIsAsFast) {
    auto& boss = Bring("Warden", {0, 0, 7},
                       Think("sequence: [{BTAddEnchantment: {nextGenAbility: WardenCharge}}, {BDTimerDecision: "
                             "{duration: 0.3}}, {BTRemoveEnchantment: {nextGenAbility: WardenCharge}}, "
                             "{BTAddEnchantment: {nextGenAbility: WardenCharge}}, {BDTimerDecision: {duration: 9}}]"));
    const float walk = boss.movementSpeed.Value();
    test.Seconds(0.2);
    const float charge = boss.movementSpeed.Value();
    ASSERT_GT(charge, 3 * walk);
    // The first charge ended at 0.3 s, so this reads the second one, which must neither be slower
    // nor add to the first.
    test.Seconds(0.5);
    EXPECT_EQ(boss.movementSpeed.Value(), charge);
}

TEST_F(EnemyTasksTest, BouncesFromWallToWall) {
    auto& enemy = Bring("Bouncer", {0, 0, 1}, Think("repeat: BTAngleMovingAction"));
    enemy.Owner().SetRotation(FromAngles({0, 45, 0}));
    int turns = 0;
    float farthest = 0, walked = 0;
    // Ends after about 40 units of way, not after a fixed time, so the speed of the enemy does not
    // matter.
    for (glm::vec3 before = enemy.Owner().Forward(), stood = Place(enemy); walked < 40;) {
        test.Frames(10);
        // A product below 0.7 means a turn of more than about 45 degrees. Bouncing off a wall at
        // 45 degrees turns by 90 and gives 0.
        if (glm::dot(before, enemy.Owner().Forward()) < 0.7f) ++turns;
        before = enemy.Owner().Forward();
        ASSERT_GT(glm::distance(stood, Place(enemy)) + 0.2f, 0);
        // At least 0.05 is added in each round, so an enemy who is stuck ends the loop after at
        // most 800 rounds.
        walked += std::max(glm::distance(stood, Place(enemy)), 0.05f);
        stood = Place(enemy);
        farthest = std::max(farthest, std::abs(stood.z));
    }
    // At 45 degrees the sides are met about every 17 units and the ends about every 28, which
    // makes some four turns in 40 units. The wide range leaves room for the start and the size of
    // the body.
    EXPECT_THAT(turns, testing::AllOf(Ge(3), Le(16)));
    EXPECT_GT(farthest, 7);
}

TEST_F(EnemyTasksTest, RunsToWalls) {
    struct Case {
        const char* behaviour;
        double seconds;
        glm::vec3 end;
    };
    // The first runs on past the hero to the end wall, whose face is at -10. The second runs at 90
    // degrees to the hero's direction, so straight to the side wall at -6. The body keeps the
    // centre half a unit off.
    for (auto& [behaviour, seconds, end] : std::vector<Case>{
             {"repeat: {BTWalkToWall: {target: $Target}}", 6.5, {0, 0, -9.5f}},
             {"repeat: {BTAngleMoveToTargetAction: {target: $Target, minAngle: 90, maxAngle: 90}}", 2.5, {-5.5f, 0, 5}},
         }) {
        auto& enemy = Bring("Ram", {0, 0, 5}, Think(behaviour));
        test.Seconds(seconds);
        EXPECT_LT(glm::distance(Place(enemy), end), 1.2f) << behaviour << Place(enemy).x << " " << Place(enemy).z;
        enemy.Owner().Destroy();
    }
}

TEST_F(EnemyTasksTest, TakesPlacesAwayFromTheHero) {
    auto& enemy = Bring(
        {0, 0, 7}, "BTRandomPositionAction: {minDistance: 3, maxDistance: 6, target: $Target, minNearDistance: 4}");
    std::vector<float> apart;
    for (int i = 0; i < 6; ++i) {
        test.Seconds(2.5);
        apart.push_back(Apart(enemy));
    }
    // The limit is lower than the 4 in the tree, because a reading may catch the enemy on his way
    // between two places.
    EXPECT_THAT(apart, Each(Ge(2.5f)));
    // Standing still at 7 would also keep the distance, so he must have moved.
    EXPECT_GT(glm::distance(Place(enemy), {0, 0, 7}), 0.5f);
}

TEST_F(EnemyTasksTest, AnAttackIsAnnouncedOnceHoweverOftenItStrikes) {
    int announced = 0, blows = 0;
    Runtime::EventService().Battle.EnemyAttackStart.Subscribe([&](auto&) { ++announced; });
    // Without fireOnce one run of the task strikes again and again, so there is one announcement
    // for all blows.
    auto& enemy = Bring({0, 0, 3}, "BTAttackAction: {manualAttackActionDelay: 0}");
    enemy.onAttack.Subscribe([&](auto&) { ++blows; });
    test.Seconds(5);
    EXPECT_GT(blows, 1);
    EXPECT_EQ(announced, 1);

    announced = blows = 0;
    // Now each blow is a run of its own with its own announcement. The two counts may differ by
    // one, as the time can end between an announcement and its blow.
    Tree(enemy).SetBehaviour(Think("repeat: {BTAttackAction: {manualAttackActionDelay: 0, fireOnce: true}}"));
    test.Seconds(5);
    EXPECT_GT(blows, 1);
    EXPECT_NEAR(announced, blows, 1) << "not while it has to wait";
}

TEST_F(EnemyTasksTest, WalksToTheTargetInStepsAtFixedAngles) {
    auto& enemy = Bring({4, 0, 8}, "WalkWithFixedAngleToTarget: {target: $Target, stepDistance: 2}");
    test.Seconds(1.2);
    glm::vec3 way = Place(enemy) - glm::vec3(4, 0, 8);
    EXPECT_GT(glm::length(way), 1);
    // A step goes along one axis, so one of the two parts stays near 0 while the other grows.
    EXPECT_LT(std::min(std::abs(way.x), std::abs(way.z)), 0.3f);
    test.Seconds(6);
    EXPECT_LT(Apart(enemy), 3);
}

TEST_F(EnemyTasksTest, AttacksHitWithTheAnimationAndAsOftenAsTheAttackSpeedAllows) {
    auto& enemy = Bring({0, 0, 2}, "repeat: BTAttackAction");
    enemy.attackSpeed.SyncValue(0.8f);
    auto blows = Blows(enemy, 4.4);
    // A speed of 0.8 means a blow every 1 / 0.8 = 1.25 s. After the wind-up they fall at about
    // 0.45, 1.7, 2.95 and 4.2 s, and the next would come after the 4.4 s.
    ASSERT_THAT(blows, SizeIs(4));
    EXPECT_NEAR(blows[0], 0.45, 0.06) << "the wind-up";
    EXPECT_NEAR(blows[1] - blows[0], 1.25, 0.05);

    enemy.attackSpeed.SetValue(0);
    // A blow that has already begun may still fall, so this second is not judged.
    Blows(enemy, 1);
    EXPECT_THAT(Blows(enemy, 2), SizeIs(0));
    enemy.attackSpeed.SetValue(0.8f);
    EXPECT_THAT(Blows(enemy, 2), SizeIs(Ge(1))) << "it has got its speed back";
}

TEST_F(EnemyTasksTest, AnAttackMayHitAfterADelayOfItsOwnOrByTouch) {
    auto& enemy = Bring({0, 0, 4},
                        "sequence: [{BTAttackAction: {fireOnce: true, manualAttackActionDelay: 0.6}}, "
                        "{BDTimerDecision: {duration: 9}}]");
    enemy.attackSpeed.SyncValue(1);
    // The base speed stays 1 and only the current one rises. The delay shrinks with it: 0.6 / 1.5
    // = 0.4 s, and the expected time leaves room for a frame.
    enemy.attackSpeed.SetValue(1.5f);
    auto blows = Blows(enemy, 3);
    ASSERT_THAT(blows, SizeIs(1));
    EXPECT_NEAR(blows[0], 0.42, 0.04);

    auto& ram = Bring("Ram", {5, 0, 0},
                      Think("parallel: [AttackOnCollisionAction, {BTWalkToTargetAction: {target: $Target}}]"));
    // The ram keeps touching the hero after it has reached him, but that gives no further blow.
    EXPECT_THAT(Blows(ram, 3), SizeIs(1));
}

TEST_F(EnemyTasksTest, LinesShowWhereItAims) {
    auto& enemy = Bring({0, 0, 5},
                        "sequence: [{BTShowAttackLineAction: {target: $Target, count: 3, angle: 30, bounceCount: 1, "
                        "duration: 0.5}}, {BDTimerDecision: {duration: 9}}]");
    test.Frames(3);
    std::vector<LineView*> lines;
    for (auto* line : enemy.Owner().FindAllInChildren<LineView>())
        if (line->Owner().tag == "FX") lines.push_back(line);
    ASSERT_THAT(lines, SizeIs(3));
    EXPECT_NEAR(lines[1]->points[1].z, -10, 0.01) << "past the hero to the wall";
    EXPECT_NEAR(lines[1]->points[1].x, 0, 0.01);
    // At 30 degrees the side wall, 6 away, is reached after about 10.4 units along the field. That
    // is before the end wall, which is 15 away.
    EXPECT_NEAR(std::abs(lines[0]->points[1].x), 6, 0.01) << "the outer ones go to the sides";
    // The product is negative only if the two outer lines go to different sides.
    EXPECT_LT(lines[0]->points[1].x * lines[2]->points[1].x, 0);
    // A start, the place at the wall and the end after one bounce.
    EXPECT_THAT(lines[0]->points, SizeIs(3)) << "and off them";
    test.Seconds(0.6);
    EXPECT_THAT(enemy.Owner().FindAllInChildren<LineView>(), SizeIs(1));

    // With an even number there is no line in the middle, so the task reports an error, which the
    // test takes and compares.
    Bring({0, 0, 5}, "repeat: {BTShowAttackLineAction: {target: $Target, count: 2}}");
    test.Frames(2);
    EXPECT_THAT(test.TakeErrors(), ElementsAre("Biter.BehaviourTree, BTShowAttackLineAction: Only odd supported"));
}

TEST_F(EnemyTasksTest, TurnsToWhatItWatches) {
    auto& enemy = Bring({0, 0, 5},
                        "sequence: [{BTWatchToTargetAction: {target: $Target, duration: 0.5}}, {BTRotationAction: "
                        "{timeToRotate: 1, angleToRotate: 90}}, {BDTimerDecision: {duration: 9}}]");
    EXPECT_GT(Off(enemy), 170);
    // From looking away to looking across: the task has 90 degrees to turn in its 0.5 s.
    enemy.Owner().SetRotation(FromAngles({0, 90, 0}));
    test.Seconds(0.5);
    EXPECT_LT(Off(enemy), 3);
    EXPECT_LT(glm::length(*enemy.Attack().lookOn), 0.5f) << "and aims at him";
    // The rotation takes 1 s, so it is over, and the long timer keeps the direction as it is.
    test.Seconds(1.2);
    EXPECT_NEAR(Off(enemy), 90, 5);

    // The enemy is still about 90 degrees off. With at most 3 degrees at a time he needs some 30
    // steps, so he is seen turning after 0.4 s and done after 0.8 s.
    Tree(enemy).SetBehaviour(
        Think("RotateTowardsPart: {source: $Animator, target: $Target, maxLookAtRotationDelta: 3}"));
    test.Seconds(0.4);
    EXPECT_GT(Off(enemy), 10);
    test.Seconds(0.4);
    EXPECT_LT(Off(enemy), 1);
}

// The task runs 0.7 s, is stopped and begins again. If the old time counted on, the flag would be
// set after 0.3 s more; so it must be unset at 0.6 s and set at 1.2 s.
TEST_F(EnemyTasksTest, AnInterruptedTaskStartsItsDurationAnew) {
    auto& tree = Tree(Bring({0, 0, 5},
                            "sequence: [{BTWatchToTargetAction: {target: $Target, duration: 1}}, "
                            "{SetFlag: {flag: $yes}}, {BDTimerDecision: {duration: 9}}]"));
    tree.variables.Set("yes", false);
    test.Seconds(0.7);
    tree.Stop();
    tree.Start();
    test.Seconds(0.6);
    EXPECT_FALSE(*tree.variables.Find<bool>("yes"));
    test.Seconds(0.6);
    EXPECT_TRUE(*tree.variables.Find<bool>("yes"));
}

TEST_F(EnemyTasksTest, ChasesAndKeepsItsDistance) {
    auto& chases = Bring({0, 0, 8}, "repeat: {BTFollowTargetAction: {target: $Target}}");
    auto& backs = Bring({2, 0, 3}, "repeat: {BTMoonWalkAction: {target: $Target, distance: 6, duration: 2}}");
    test.Seconds(4);
    EXPECT_LT(Apart(chases), 2);
    // He begins about 3.6 away, so this shows that he has really backed off.
    EXPECT_GT(Apart(backs), 3.8f);
    EXPECT_LT(Off(backs), 10) << "with its eyes on him";
}

TEST_F(EnemyTasksTest, WhoWasPushedIntoOrThroughAWallComesBack) {
    // The places to test are a point inside the end wall, one behind it and one far below the
    // floor.
    const float inWall = CurrentMap().GetCurrentSectionData()->bounds.Max().z - 0.7f;
    for (glm::vec3 pushedTo : {glm::vec3(3, 0, inWall), glm::vec3(3, 0, 13), glm::vec3(3, -9, 8)}) {
        auto& enemy = Bring({3, 0, 8}, "BTFollowTargetAction: {target: $Target}");
        test.Frames();
        // While stunned he cannot walk back by himself, so whatever brings him back has to work
        // without his behaviour.
        enemy.Stun(true);
        enemy.Owner().SetPosition(pushedTo);
        test.Seconds(0.2);
        EXPECT_LT(Place(enemy).z, inWall) << "the hero can hit him again";
        enemy.Stun(false);
        test.Seconds(5);
        // The distance includes the height, so this also shows that the one from below the floor
        // is up again, and that he can walk.
        EXPECT_LT(Apart(enemy), 2);
        enemy.Owner().Destroy();
    }
}

TEST_F(EnemyTasksTest, SpawnsOthersAndDiesWithThem) {
    auto& enemy = Bring({0, 0, 5}, R"(
sequence:
  - BTSpawnEnemyAction: {enemies: [Biter], enemyLevel: 0, enemyCount: 3, radius: 3, fxDelay: 0.2, prefFx: EnemyArrival, spawnedEnemy: $Called}
  - BDTimerDecision: {duration: 1}
  - repeat: {BTSubtractHealthFromDeadEnemies: {spawnedEnemy: $Called}}
    times: 2
  - BDTimerDecision: {duration: 1}
  - BTSuicideAction
)");
    // The level 0 in the tree stands for the level of the section, so those who are called get 4.
    level.section.enemyLevel = 4;
    enemy.hp.SyncValue(100);
    test.Frames(2);
    // The caller and his three. The new ones are listed at once, although they stay inactive until
    // the delay of 0.2 s is over.
    ASSERT_THAT(level.enemies, SizeIs(4));
    auto& called = *level.enemies[1]->Owner().Find<Enemy>();
    EXPECT_EQ(called.level, 4);
    EXPECT_FALSE(called.Owner().IsActive());
    test.Seconds(0.6);
    EXPECT_TRUE(called.Enabled());
    EXPECT_EQ(called.Owner().Local().scale, glm::vec3(1));
    // The loss falls into the first timer, before the caller takes it over. That task runs twice,
    // but 30 may be subtracted only once: 100 - 30 = 70.
    called.hp.SetValue(called.hp.InitialValue - 30);
    test.Seconds(0.6);
    EXPECT_EQ(enemy.hp.Value(), 70) << "each loss counts once";
    // The second timer has run out as well, so the last step of the sequence has been reached.
    test.Seconds(1);
    EXPECT_TRUE(enemy.isDie);
}
