#include <fmt/format.h>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/actions/MotionSense.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "core/tools/AITools.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/LineView.h"
#include "engine/draw/models/ModelView.h"

using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::Le;
using testing::SizeIs;

namespace {

struct EnemyTasksTest : EnemyArena {
    /// Runs the game for `seconds`, and returns the times at which the enemy attacks.
    std::vector<double> Blows(Enemy& enemy, double seconds) {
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
        return glm::degrees(std::acos(std::min(glm::dot(way, enemy.Owner().Forward()), 1.f)));
    }
};

}  // namespace

TEST_F(EnemyTasksTest, DecisionsSucceedOrFail) {
    auto& enemy = Bring({0, 0, 5}, "repeat: BTRotationAction");
    auto& friendly = Bring({3, 0, 5}, "repeat: BTRotationAction");
    friendly.Die();
    enemy.hp.SyncValue(150);
    enemy.hp.SetValue(44);
    enemy.Owner().SetRotation(FromAngles({0, 140, 0}));
    struct Case {
        const char* question;
        bool answer;
    };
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
             {"BTTargetRightOfDecision: {target: $Target, place: [-1, 0, 0]}", true},
             {"BTTargetRightOfDecision: {target: $Target, place: [1, 0, 0]}", false},
             {"BTKindDecision: {kind: Biter}", true},
             {"BTKindDecision: {kind: HardYeti}", false},
             {"BTHealthDecision: {minHPPercent: 30}", true},
             {"BTHealthDecision: {minHPPercent: 31}", false},
             {"BTFewLeftDecision: {count: 1}", true},
             {"BTFewLeftDecision: {count: 0}", false},
             {"BTHiddenDecision: {count: 0}", true},
             {"BTHiddenDecision: {count: 1}", false},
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
        test.Frames();
        EXPECT_EQ(*tree.variables.Find<bool>("yes"), answer) << question;
    }
}

TEST_F(EnemyTasksTest, AChargeIsFastAndEndsWhereTheHeroStood) {
    auto& enemy = Bring("Ram", {0, 0, 8}, Think("BTWalkToTargetAction: {target: $Target, speedMultiplier: 3}"));
    float usual = enemy.movementSpeed.Value();
    test.Frames(2);
    EXPECT_EQ(enemy.movementSpeed.Value(), usual * 3);
    enemy.movementSpeed.Add(usual * -0.5f);  // the enemy is slowed down while it charges
    hero->Owner().SetPosition({5, 0, 0});
    test.Seconds(1.4);
    EXPECT_LT(glm::length(Place(enemy)), 1);
    enemy.Enable(false);
    EXPECT_NEAR(enemy.movementSpeed.Value(), usual * 0.5, 0.001);
}

TEST_F(EnemyTasksTest, ASkatersRingClosesOnWhoeverStaysInside) {
    hero->Attack()->attackPower.SyncValue(10);
    for (bool leaves : {false, true}) {
        hero->Owner().SetPosition({0, 0, 0});
        hero->hp.SetValue(hero->hp.InitialValue);
        auto& skater = Bring("Skater", {0, 0, 5}, nullptr);
        auto& follower = Bring({0.5f, 0, 0}, "BDTimerDecision: {duration: 99}");
        test.Seconds(2);
        EXPECT_NEAR(glm::length(Place(skater)), 3, 0.1);
        if (leaves) hero->Owner().SetPosition({0, 0, -8});
        test.Seconds(3.2);
        EXPECT_EQ(hero->hp.Value() < hero->hp.InitialValue, !leaves);
        EXPECT_LT(follower.hp.Value(), follower.hp.InitialValue);
        for (auto* enemy : {&skater, &follower}) enemy->Owner().Destroy();
    }
}

TEST_F(EnemyTasksTest, TheLineOfADeadSkaterBreaksOverHerFriends) {
    hero->Attack()->attackPower.SyncValue(10);
    auto& skater = Bring("Skater", {0, 0, 5}, nullptr);
    auto& besideLine = Bring({3.6f, 0, 0}, "BDTimerDecision: {duration: 99}");
    auto& farOff = Bring({-5, 0, -8}, "BDTimerDecision: {duration: 99}");
    test.Seconds(3.2);
    EXPECT_EQ(besideLine.hp.Value(), besideLine.hp.InitialValue);
    skater.Die();
    test.Seconds(1);
    EXPECT_LT(besideLine.hp.Value(), besideLine.hp.InitialValue);
    EXPECT_EQ(farOff.hp.Value(), farOff.hp.InitialValue);
    EXPECT_EQ(hero->hp.Value(), hero->hp.InitialValue);
}

TEST_F(EnemyTasksTest, ASkaterWhoIsStunnedWhileSheLeapsOverAnObstacleLandsBesideIt) {
    Box("LevelWall", {3.4f, 1, 0}, {5, 3, 4.6f});
    field.Find<NavSurface>()->Bake();
    auto& skater = Bring("Skater", {0, 0, 5}, nullptr);
    for (int frame = 0; frame < 180 && Place(skater).y < 1; ++frame) test.Frames();
    ASSERT_GT(Place(skater).y, 1);
    test.Seconds(0.25);
    skater.Owner().Find<IAbilityEnemy>()->SetStunned(true);
    hero->Owner().SetPosition({0, 0, -9});
    test.Frames(2);
    skater.Owner().Find<IAbilityEnemy>()->SetStunned(false);
    const float apart = Apart(skater);
    test.Seconds(1);
    EXPECT_LT(Apart(skater), apart - 1) << "she can walk";
}

TEST_F(EnemyTasksTest, BouncesFromWallToWall) {
    auto& enemy = Bring("Bouncer", {0, 0, 1}, Think("repeat: BTAngleMovingAction"));
    enemy.Owner().SetRotation(FromAngles({0, 45, 0}));
    int turns = 0;
    float farthest = 0, walked = 0;
    for (glm::vec3 before = enemy.Owner().Forward(), stood = Place(enemy); walked < 40;) {
        test.Frames(10);
        if (glm::dot(before, enemy.Owner().Forward()) < 0.7f) ++turns;
        before = enemy.Owner().Forward();
        ASSERT_GT(glm::distance(stood, Place(enemy)) + 0.2f, 0);
        walked += std::max(glm::distance(stood, Place(enemy)), 0.05f);
        stood = Place(enemy);
        farthest = std::max(farthest, std::abs(stood.z));
    }
    EXPECT_THAT(turns, testing::AllOf(Ge(3), Le(16)));
    EXPECT_GT(farthest, 7);
}

TEST_F(EnemyTasksTest, RunsToWallsAndIntoTheOpen) {
    struct Case {
        const char* behaviour;
        double seconds;
        glm::vec3 end;
    };
    for (auto& [behaviour, seconds, end] : std::vector<Case>{
             {"repeat: {BTWalkToWall: {target: $Target}}", 6.5, {0, 0, -9.5f}},
             {"repeat: {BTAngleMoveToTargetAction: {target: $Target, minAngle: 90, maxAngle: 90}}", 2.5, {-5.5f, 0, 5}},
             {"repeat: {BTRunAwayAction: {target: $Target, distanceFromRunAway: 5.5}}", 1, {0, 0, 7}},
         }) {
        auto& enemy = Bring("Ram", {0, 0, 5}, Think(behaviour));
        test.Seconds(seconds);
        EXPECT_LT(glm::distance(Place(enemy), end), 1.2f) << behaviour << Place(enemy).x << " " << Place(enemy).z;
        enemy.Owner().Destroy();
    }
}

TEST_F(EnemyTasksTest, OtherEnemiesEndTheWayToAWallUnlessItRunsPastThem) {
    Bring("Biter", {0, 0, -4}, Think("BDTimerDecision: {duration: 99}"));
    for (bool past : {false, true}) {
        auto way = fmt::format(
            "sequence: [{{BTWalkToWall: {{target: $Target, pastEnemies: {}}}}}, "
            "{{BDTimerDecision: {{duration: 99}}}}]",
            past);
        auto& enemy = Bring("Ram", {0, 0, 3}, Think(way));
        test.Seconds(6);
        EXPECT_EQ(Place(enemy).z < -5, past) << Place(enemy).z;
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
    EXPECT_THAT(apart, Each(Ge(2.5f)));
    EXPECT_GT(glm::distance(Place(enemy), {0, 0, 7}), 0.5f);
}

TEST_F(EnemyTasksTest, AnAttackIsAnnouncedOnceHoweverOftenItStrikes) {
    int announced = 0, blows = 0;
    Runtime::EventService().Battle.EnemyAttackStart.Subscribe([&](auto&) { ++announced; });
    auto& enemy = Bring({0, 0, 3}, "BTAttackAction: {manualAttackActionDelay: 0}");
    enemy.onAttack.Subscribe([&](auto&) { ++blows; });
    test.Seconds(5);
    EXPECT_GT(blows, 1);
    EXPECT_EQ(announced, 1);

    announced = blows = 0;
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
    EXPECT_LT(std::min(std::abs(way.x), std::abs(way.z)), 0.3f);
    test.Seconds(6);
    EXPECT_LT(Apart(enemy), 3);
}

TEST_F(EnemyTasksTest, AttacksHitWithTheAnimationAndAsOftenAsTheAttackSpeedAllows) {
    auto& enemy = Bring({0, 0, 2}, "repeat: BTAttackAction");
    enemy.attackSpeed.SyncValue(0.8f);
    auto blows = Blows(enemy, 4.4);
    ASSERT_THAT(blows, SizeIs(4));
    EXPECT_NEAR(blows[0], 0.45, 0.06) << "the wind-up";
    EXPECT_NEAR(blows[1] - blows[0], 1.25, 0.05);

    enemy.attackSpeed.SetValue(0);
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
    enemy.attackSpeed.SetValue(1.5f);
    auto blows = Blows(enemy, 3);
    ASSERT_THAT(blows, SizeIs(1));
    EXPECT_NEAR(blows[0], 0.42, 0.04);

    auto& ram = Bring("Ram", {5, 0, 0},
                      Think("parallel: [AttackOnCollisionAction, {BTWalkToTargetAction: {target: $Target}}]"));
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
    EXPECT_NEAR(std::abs(lines[0]->points[1].x), 6, 0.01) << "the outer ones go to the sides";
    EXPECT_LT(lines[0]->points[1].x * lines[2]->points[1].x, 0);
    EXPECT_THAT(lines[0]->points, SizeIs(3)) << "and off them";
    EXPECT_LT(lines[0]->endOpacity, 1) << "where they fade";
    test.Seconds(0.6);
    EXPECT_THAT(enemy.Owner().FindAllInChildren<LineView>(), SizeIs(1));

    Bring({0, 0, 5}, "repeat: {BTShowAttackLineAction: {target: $Target, count: 2}}");
    test.Frames(2);
    EXPECT_THAT(test.TakeErrors(), ElementsAre("Biter.BehaviourTree, BTShowAttackLineAction: Only odd supported"));
}

TEST_F(EnemyTasksTest, ABossAnnouncesTheSecondHalfOfHisFightOnce) {
    auto& boss = Bring("Yeti", {0, 0, 5}, Think("repeat: BTRageAction"));
    auto& view = *boss.Owner().FindInChildren<ModelView>();
    auto calm = view.model;
    int shakes = 0;
    auto counting =
        BattleEvents().CameraShake.Subscribe([&](CamShakeType type) { shakes += type == CamShakeType::Big; });
    test.Seconds(2);
    EXPECT_EQ(view.model, calm);
    boss.hp.SetValue(boss.hp.InitialValue / 2);
    boss.Owner().SetRotation(FromAngles({0, 0, 0}));
    test.Seconds(3);
    EXPECT_NE(view.model, calm);
    EXPECT_LT(boss.Owner().Forward().z, -0.9f) << "he roars at the player";
    EXPECT_EQ(shakes, 1);

    auto& stormy = Bring("Yeti", {0, 0, 5}, Think("repeat: {BTRageAction: {look: Storm}}"));
    stormy.hp.SetValue(stormy.hp.InitialValue / 2);
    test.Seconds(1);
    EXPECT_EQ(stormy.Owner().FindInChildren<ModelView>()->model, LoadAsset<Model>("StormyYeti"));
}

TEST_F(EnemyTasksTest, TurnsToWhatItWatches) {
    auto& enemy = Bring({0, 0, 5},
                        "sequence: [{BTWatchToTargetAction: {target: $Target, duration: 0.5}}, {BTRotationAction: "
                        "{timeToRotate: 1, angleToRotate: 90}}, {BDTimerDecision: {duration: 9}}]");
    EXPECT_GT(Off(enemy), 170);
    enemy.Owner().SetRotation(FromAngles({0, 90, 0}));
    test.Seconds(0.5);
    EXPECT_LT(Off(enemy), 3);
    EXPECT_LT(glm::length(*enemy.Attack().lookOn), 0.5f) << "and aims at him";
    test.Seconds(1.2);
    EXPECT_NEAR(Off(enemy), 90, 5);

    Tree(enemy).SetBehaviour(
        Think("RotateTowardsPart: {source: $Animator, target: $Target, maxLookAtRotationDelta: 3}"));
    test.Seconds(0.4);
    EXPECT_GT(Off(enemy), 10);
    test.Seconds(0.4);
    EXPECT_LT(Off(enemy), 1);
}

TEST_F(EnemyTasksTest, AimsOffTheWallAtTheHero) {
    auto& enemy =
        Bring({2, 0, 5},
              "parallel: [{BTWatchToTargetAction: {target: $Target, viaWall: true}}, {BTShowAttackLineAction: "
              "{target: $Target, targetType: LootOn, bounceCount: 1}}]");
    test.Seconds(1);
    auto& way = enemy.Owner().FindAllInChildren<LineView>().back()->points;
    ASSERT_THAT(way, SizeIs(3));
    EXPECT_NEAR(way[1].x, 6, 0.01) << "it aims at the wall that is farther from the hero";
    const glm::vec3 back = Normalized(Flat(way[2] - way[1]));
    EXPECT_LT(glm::length(glm::cross(back, Flat(hero->Owner().Position() - way[1]))), 0.3f) << "and the line meets him";
}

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
    auto& minds = Bring({-3, 0, -2}, "BTFollowOrAwayAction: {target: $Target, followDistance: 8, awayDistance: 5}");
    test.Seconds(4);
    EXPECT_LT(Apart(chases), 1.8f);
    EXPECT_GT(Apart(backs), 4.f);
    EXPECT_LT(Off(backs), 10) << "with its eyes on him";
    EXPECT_THAT(Apart(minds), testing::AllOf(Ge(4.8f), Le(9.f)));
}

TEST_F(EnemyTasksTest, WhoWasPushedIntoOrThroughAWallComesBack) {
    const float inWall = CurrentMap().GetCurrentSectionData()->bounds.Max().z - 0.7f;
    for (glm::vec3 pushedTo : {glm::vec3(3, 0, inWall), glm::vec3(3, 0, 13), glm::vec3(3, -9, 8)}) {
        auto& enemy = Bring({3, 0, 8}, "BTFollowTargetAction: {target: $Target}");
        test.Frames();
        enemy.Stun(true);
        enemy.Owner().SetPosition(pushedTo);
        test.Seconds(0.2);
        EXPECT_LT(Place(enemy).z, inWall) << "the hero can hit him again";
        enemy.Stun(false);
        test.Seconds(5);
        EXPECT_LT(Apart(enemy), 2);
        enemy.Owner().Destroy();
    }
}

TEST_F(EnemyTasksTest, CutsOffAHeroWhoRuns) {
    auto& follows = Bring({-6, 0, 4}, "repeat: {BTFollowTargetAction: {target: $Target}}");
    auto& cutsOff = Bring({-6, 0, 4}, "repeat: {BTFollowTargetAction: {target: $Target, ahead: 1}}");
    for (int frame = 0; frame < 60; ++frame) {
        hero->Owner().SetPosition({-6 + 0.08f * float(frame), 0, -6});
        test.Frames();
    }
    EXPECT_GT(Place(cutsOff).x, Place(follows).x + 0.3f);
    test.Seconds(6);
    EXPECT_LT(Apart(cutsOff), 2) << "he stands now";
}

TEST_F(EnemyTasksTest, ANewTargetSeemsToStandAtFirst) {
    auto& other = Object::Make("other");
    MotionSense motion;
    auto watch = [&](Object& target) {
        target.SetPosition(target.Position() + glm::vec3(0.1f, 0, 0));
        motion.Watch(target);
        test.Frames();
        return motion.Velocity().x;
    };
    watch(hero->Owner());
    EXPECT_NEAR(watch(hero->Owner()), 6, 0.01f);
    other.SetPosition({6, 0, 9});
    EXPECT_EQ(watch(other), 0) << "it didn't leap there from the hero's place";
    EXPECT_EQ(motion.Average(), glm::vec3(0));
    EXPECT_NEAR(watch(other), 6, 0.01f);
    test.Seconds(0.3);
    EXPECT_EQ(watch(other), 0) << "nobody has watched it since";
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
    level.section.enemyLevel = 4;
    enemy.hp.SyncValue(100);
    test.Frames(2);
    ASSERT_THAT(level.enemies, SizeIs(4));
    auto place = [&](int i) { return level.enemies[std::size_t(i)]->Owner().Position(); };
    for (int i : {1, 2, 3}) EXPECT_GE(glm::distance(place(i), place(i % 3 + 1)), 1.5f) << "not on one spot";
    auto& called = *level.enemies[1]->Owner().Find<Enemy>();
    EXPECT_EQ(called.level, 4);
    EXPECT_FALSE(called.Owner().IsActive());
    test.Seconds(0.6);
    EXPECT_TRUE(called.Enabled());
    EXPECT_EQ(called.Owner().Local().scale, glm::vec3(1));
    called.hp.SetValue(called.hp.InitialValue - 30);
    test.Seconds(0.6);
    EXPECT_EQ(enemy.hp.Value(), 70) << "each loss counts once";
    test.Seconds(1);
    EXPECT_TRUE(enemy.isDie);
}

/// A breath draws the hero and other enemies.
TEST_F(EnemyTasksTest, ABreathDrawsWhoeverIsNotBehindAWall) {
    Box("LevelWall", {-2, 1, 4}, {2, 3, 0.6f});
    const char* rests = "BDTimerDecision: {duration: 60}";
    auto& breather = Bring({0, 0, 7}, "sequence: [{BTInhaleAction: {duration: 2}}, {BDTimerDecision: {duration: 60}}]");
    auto &near = Bring({-3, 0, 9}, rests), &sheltered = Bring({-4, 0, 1}, rests);
    test.Seconds(2.5);
    EXPECT_GT(hero->Owner().Position().z, 3);
    EXPECT_LT(glm::distance(Place(near), Place(breather)), 2);
    EXPECT_LT(glm::distance(Place(sheltered), {-4, 0, 1}), 0.1f);
    const float rest = hero->Owner().Position().z;
    test.Seconds(1);
    EXPECT_NEAR(hero->Owner().Position().z, rest, 0.1f);
}

TEST_F(EnemyTasksTest, AGulperBurnsItsFriendsButNotItself) {
    hero->Owner().Find<IAbilityEnemy>()->AttackPower().SetValue(10);
    auto& gulper = Bring("Gulper", {0, 0, 5});
    auto& friendOfIt = Bring({1.5f, 0, 5}, "BDTimerDecision: {duration: 60}");
    for (int i = 0; i < 70 && !friendOfIt.isDie; ++i) {
        hero->Owner().SetPosition({0, 0, 0});
        test.Seconds(0.1);
    }
    EXPECT_LT(friendOfIt.hp.Value(), friendOfIt.hp.InitialValue);
    EXPECT_EQ(gulper.hp.Value(), gulper.hp.InitialValue);
    EXPECT_EQ(hero->hp.Value(), hero->hp.InitialValue);
}
