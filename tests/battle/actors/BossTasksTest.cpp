/*
 * Plays single boss moves in a simulated arena and checks what a player would see and suffer from
 * them. A test brings one or more enemies, usually with a short behaviour tree in YAML, and lets
 * game time pass in steps. It then reads the hero's health, the bullets of the battle, the lines
 * that announce a blow, or the state of the boss himself. Each call that runs time moves the whole
 * game on, so the delays in a test add up and have to match the durations in its tree.
 */
#include <set>

#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "abilities/effects/SafeGround.h"
#include "abilities/effects/SweptGround.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/enemies/RageLook.h"
#include "battle/actors/enemies/ShakesOff.h"
#include "engine/draw/arena/LineView.h"
#include "engine/draw/models/ModelView.h"

using testing::IsEmpty;
using testing::Not;

namespace {

struct BossTasksTest : EnemyArena {
    /// The health that the hero loses within `seconds`.
    float Loses(double seconds) {
        // Measuring runs the game, so two calls in a row cover two stretches that follow each
        // other, not the same one twice.
        const float before = hero->hp.Value();
        test.Seconds(seconds);
        return before - hero->hp.Value();
    }
};

}  // namespace

// The band is recorded before the throw, and each later position of the crown is compared with it.
TEST_F(BossTasksTest, TheThrownCrownFliesAlongTheBandThatShowedItsWay) {
    auto& boss =
        Bring("Warden", {0, 0, 7},
              Think("sequence: [{parallel: [{BTWatchToTargetAction: {target: $Target, duration: 0.5}}, "
                    "{BTShowAttackLineAction: {target: $Target, targetType: LootOn, curve: ThrownCrown, duration: "
                    "0.6}}]}, {BTExecuteAbilityAction: {nextGenAbility: ThrownCrown}}, {BDTimerDecision: "
                    "{duration: 9}}]"));
    auto& body = *boss.Owner().FindInChildren<ModelView>();
    // The boss turns for 0.5 s and the band is shown for 0.6 s. At 0.55 s he has stopped turning
    // and the band is still there.
    test.Seconds(0.55);
    // The points are copied, because the line itself is gone by the time the crown flies.
    std::vector<glm::vec3> band;
    for (auto* line : boss.Owner().FindAllInChildren<LineView>())
        if (line->Owner().tag == "FX") band = line->points;
    ASSERT_THAT(band, Not(IsEmpty()));
    EXPECT_LT(glm::distance(band.front(), band.back()), 1) << "back to his head";

    const float health = hero->hp.Value();
    float farthestOff = 0, farthest = 0;
    test.Seconds(0.2);
    EXPECT_EQ(body.bareFor, 1);
    // 22 steps of 0.1 s follow the flight for 2.2 s. In each step the distance to the nearest
    // point of the band is taken, and the largest of these distances is kept.
    for (int i = 0; i < 22; ++i) {
        test.Seconds(0.1);
        for (auto& crown : Runtime::OnBattle().BulletWorld->Bullets()) {
            // This only has to be larger than any real distance, so that the first point replaces
            // it.
            float off = 100;
            for (auto& point : band) off = std::min(off, glm::length(Flat(point - crown.position)));
            farthestOff = std::max(farthestOff, off);
            farthest = std::max(farthest, glm::length(Flat(crown.position - Place(boss))));
        }
    }
    // Without a crown in the air farthestOff would stay 0 and the next check would pass for
    // nothing. A distance above 8 also shows that it flew beyond the hero, who stands 7 away.
    EXPECT_GT(farthest, 8);
    EXPECT_LT(farthestOff, 1.2f);
    EXPECT_LT(hero->hp.Value(), health);
    test.Seconds(0.6);
    EXPECT_EQ(body.bareFor, 0);
}

// Two crowns overlap here: one comes with the enchantment at the start, the other is thrown after
// 4.5 s.
TEST_F(BossTasksTest, HeIsBareheadedUntilHisLastCrownIsBack) {
    auto& boss =
        Bring("Warden", {0, 0, 7},
              Think("sequence: [{BTAddEnchantment: {nextGenAbility: Bareheaded}}, {BDTimerDecision: {duration: "
                    "4.5}}, {BTExecuteAbilityAction: {nextGenAbility: ThrownCrown}}, {BDTimerDecision: "
                    "{duration: 9}}]"));
    test.Seconds(6);  // the first one is back
    // The second crown has been away for about 1.5 s. The return of the first must take back only
    // its own share of the count, otherwise this would be 0 already.
    EXPECT_EQ(boss.Owner().FindInChildren<ModelView>()->bareFor, 1);
    test.Seconds(2);
    EXPECT_EQ(boss.Owner().FindInChildren<ModelView>()->bareFor, 0);
}

/// The points of all aim lines that the enemy still shows.
static std::vector<std::vector<glm::vec3>> LinesOf(const Enemy& enemy) {
    // Points are copied out, so a caller may keep them after the lines have vanished. The search
    // goes by AttackLine, which leaves out the other line views of an enemy.
    std::vector<std::vector<glm::vec3>> lines;
    for (auto* line : enemy.Owner().FindAllInChildren<AttackLine>())
        lines.push_back(line->Owner().Find<LineView>()->points);
    return lines;
}

TEST_F(BossTasksTest, AnAimLineStaysUntilTheShotsHavePassedIt) {
    auto& boss = Bring("Yeti", {0, 0, 7},
                       Think("sequence: [{parallel: [{BTWatchToTargetAction: {target: $Target, duration: 0.5}}, "
                             "{BTShowAttackLineAction: {target: $Target, targetType: LootOn, blow: Shots, duration: "
                             "0.5}}]}, {BTAttackAction: {fireOnce: true, ability: RollSnowballs}}, "
                             "{BDTimerDecision: {duration: 9}}]"));
    // The shots now have 16 units to go from the boss at 7 to the hero at -9, which leaves time to
    // look at the line while they fly.
    hero->Owner().SetPosition({0, 0, -9});
    // This refers to the living list, so the loop below notices the first shot without asking
    // again.
    auto& shots = Runtime::OnBattle().BulletWorld->Bullets();
    double waited = 0;
    for (; shots.empty() && waited < 3; waited += 0.05) {
        test.Seconds(0.05);
        // The line gets the first steps to appear. From then on it must be there without a gap
        // until a shot exists.
        if (waited > 0.2) ASSERT_EQ(LinesOf(boss).size(), 1) << waited;
    }
    // Tells a loop that ended with a shot from one that ran out of time.
    ASSERT_LT(waited, 3);
    test.Seconds(1.3);
    ASSERT_EQ(LinesOf(boss).size(), 1);
    float nearest = 100;
    // The first point of the line is where it begins now. It has to have moved along behind the
    // last shot, so the nearest shot is close to it.
    for (auto& shot : shots) nearest = std::min(nearest, glm::distance(Flat(shot.position), Flat(LinesOf(boss)[0][0])));
    EXPECT_LT(nearest, 2.2f) << "it begins right behind the shot";
    test.Seconds(4);
    EXPECT_THAT(LinesOf(boss), IsEmpty());
}

TEST_F(BossTasksTest, ALaneVanishesBehindTheRunnerAndWhenHeIsStunned) {
    const char* run =
        "sequence: [{parallel: [{BTWatchToTargetAction: {target: $Target, duration: 0.5}}, {BTShowAttackLineAction: "
        "{target: $Target, targetType: LootOn, blow: Run, duration: 0.5}}]}, {BDTimerDecision: {duration: 0.3}}, "
        "{BTWalkToWall: {target: $Target, lastLookOnPosition: true}}, {BTReboundAction: {distance: 3, jumpSpeed: 1}}, "
        "{BDTimerDecision: {duration: 9}}]";
    auto& runner = Bring("Biter", {0, 0, 7}, Think(run));
    hero->Owner().SetPosition({0, 0, -9});
    // Turning and waiting take 0.8 s together, so the runner is on his way by now.
    test.Seconds(2);
    ASSERT_EQ(LinesOf(runner).size(), 1);
    EXPECT_LT(Place(runner).z, 6);
    // The lane is cut off at the runner: its first point keeps up with him.
    EXPECT_LT(glm::distance(Flat(LinesOf(runner)[0][0]), Flat(Place(runner))), 0.5f);
    // Goes on as long as z shrinks. Each round notes the place and then runs 0.1 s, so the loop
    // ends in the first step in which he no longer comes forward, which is at the wall.
    for (float before = 7; Place(runner).z < before; test.Seconds(0.1)) before = Place(runner).z;
    test.Seconds(0.1);
    EXPECT_THAT(LinesOf(runner), IsEmpty()) << "he rebounds from the wall";

    auto& stunned = Bring("Biter", {3, 0, 7}, Think(run));
    // The announcement ends at 0.5 s and the run begins at 0.8 s. In between the lane must stay,
    // and here the stun has to remove it although nobody has run yet.
    test.Seconds(0.65);
    ASSERT_EQ(LinesOf(stunned).size(), 1);
    stunned.Owner().Find<IAbilityEnemy>()->SetStunned(true);
    test.Frames(2);
    EXPECT_THAT(LinesOf(stunned), IsEmpty());
}

TEST_F(BossTasksTest, AChargeThatFollowsAnotherAtOnceIsAsFast) {
    auto& boss = Bring("Warden", {0, 0, 7},
                       Think("sequence: [{BTAddEnchantment: {nextGenAbility: WardenCharge}}, {BDTimerDecision: "
                             "{duration: 0.3}}, {BTRemoveEnchantment: {nextGenAbility: WardenCharge}}, "
                             "{BTAddEnchantment: {nextGenAbility: WardenCharge}}, {BDTimerDecision: {duration: 9}}]"));
    // Read before any time has passed, so the enchantment has not changed the speed yet.
    const float walk = boss.movementSpeed.Value();
    test.Seconds(0.2);
    const float charge = boss.movementSpeed.Value();
    ASSERT_GT(charge, 3 * walk);
    // This is 0.7 s after the start. The first charge was removed at 0.3 s and the second added
    // right after it, so the end of the first must not slow down the second.
    test.Seconds(0.5);
    EXPECT_EQ(boss.movementSpeed.Value(), charge);
}

TEST_F(BossTasksTest, AtMostThreeMarksmenAimAtOnce) {
    std::vector<Enemy*> marksmen;
    for (float x : {-4.f, -2.f, 0.f, 2.f, 4.f}) marksmen.push_back(&Bring("Marksman", {x, 0, 7}));
    auto aims = [](Enemy* marksman) { return AttackLine::AnyAnnounced(marksman->Owner()); };
    std::ptrdiff_t most = 0;
    std::set<Enemy*> haveAimed;
    // Counting in whole tenths gives exactly 60 steps, which is 6 s.
    for (int tenths = 0; tenths < 60; ++tenths) {
        test.Seconds(0.1);
        most = std::max(most, std::ranges::count_if(marksmen, aims));
        for (auto* marksman : marksmen)
            if (aims(marksman)) haveAimed.insert(marksman);
    }
    // Equality checks both sides: a fourth never joins, and the three places are really used.
    EXPECT_EQ(most, 3);
    EXPECT_EQ(haveAimed.size(), 5) << "each takes his turn";
}

// The boss stands 2.5 units from the hero, close enough to shake him off, but his line is shown
// for 3 s first.
TEST_F(BossTasksTest, ABossDrivesNobodyAwayWhileAnotherBlowIsAnnounced) {
    auto& boss = Bring("Yeti", {0, 0, 2.5f},
                       Think("sequence: [{BTShowAttackLineAction: {target: $Target, duration: 3}}, {BDTimerDecision: "
                             "{duration: 9}}]"));
    auto& shakesOff = *boss.Owner().Find<ShakesOff>();
    for (double passed = 0; passed < 2.9; passed += 0.1) {
        test.Seconds(0.1);
        ASSERT_FALSE(shakesOff.IsWarning()) << passed;
    }
    // The loop ends about when the line does. The warning that was held back has to come within
    // the next 0.8 s.
    test.Seconds(0.8);
    EXPECT_TRUE(shakesOff.IsWarning());
}

// The one who waits and the one who throws are two different enemies, so the decision has to look
// beyond the boss who asks.
TEST_F(BossTasksTest, ABossBeginsNothingUntilTheShotsOfAllHisPartsHaveFlownPast) {
    auto& waiting = Bring("Warden", {4, 0, 7},
                          Think("sequence: [{BDTimerDecision: {duration: 0.9}}, {BTBlowsAreOverDecision: {}}, "
                                "{BTShowAttackLineAction: {target: $Target, duration: 9}}]"));
    Bring("Yeti", {-3, 0, 7},
          Think("sequence: [{BTWatchToTargetAction: {target: $Target, duration: 0.3}}, {BTExecuteAbilityAction: "
                "{nextGenAbility: RollSnowballs}}, {BDTimerDecision: {duration: 9}}]"));
    hero->Owner().SetPosition({0, 0, -3});
    auto& shots = Runtime::OnBattle().BulletWorld->Bullets();
    // A shot is coming while its velocity points to the hero's side. With the hero at z -3 and a
    // velocity of -5, a shot at z 2 gives -5 * -5 = 25, and one at z -4 gives -5 * 1 = -5, so it
    // is past.
    auto isComing = [&](const Bullet& shot) {
        return glm::dot(shot.velocity, hero->Owner().Position() - shot.position) > 0;
    };
    test.Seconds(1);
    // The check at the end also holds for an empty list, so there must be a shot on its way first.
    ASSERT_TRUE(std::ranges::any_of(shots, isComing));
    double waited = 0;
    // Stops at the first line of the waiting boss, so that the shots are judged at the moment he
    // begins.
    for (; LinesOf(waiting).empty() && waited < 4; waited += 0.1) test.Seconds(0.1);
    EXPECT_LT(waited, 4);
    EXPECT_TRUE(std::ranges::none_of(shots, isComing));
}

TEST_F(BossTasksTest, ABossWaitsForTheSecondHalfOfAVolleyAlsoWhenTheFirstHasFlownPast) {
    auto& boss = Bring("Elder", {0, 0, 4},
                       Think("sequence: [{BTWatchToTargetAction: {target: $Target, duration: 0.3}}, "
                             "{BTExecuteAbilityAction: {nextGenAbility: HeavyVolley}}, {BDTimerDecision: {duration: "
                             "0.1}}, {BTBlowsAreOverDecision: {}}, {BTShowAttackLineAction: {target: $Target, "
                             "duration: 9}}]"));
    hero->Owner().SetPosition({0, 0, 1.5f});
    std::size_t shots = 0;
    for (double waited = 0; LinesOf(boss).empty() && waited < 9; waited += 0.1) {
        test.Seconds(0.1);
        // The largest number in the air at one time, not the sum of all shots. If the boss began
        // after the first half, the loop would end before the rest of the volley is counted.
        shots = std::max(shots, Runtime::OnBattle().BulletWorld->Bullets().size());
    }
    EXPECT_GT(shots, 5);
}

TEST_F(BossTasksTest, ABossBeginsNothingWhileHisCrownIsOnItsWayBack) {
    auto& boss = Bring("Warden", {0, 0, 4},
                       Think("sequence: [{BTWatchToTargetAction: {target: $Target, duration: 0.3}}, "
                             "{BTExecuteAbilityAction: {nextGenAbility: ThrownCrown}}, {BDTimerDecision: {duration: "
                             "0.1}}, {BTBlowsAreOverDecision: {}}, {BTShowAttackLineAction: {target: $Target, "
                             "duration: 9}}]"));
    hero->Owner().SetPosition({0, 0, 1});
    LoadAsset<Template>("FloorHoleFx")->Root().CopyAt({4, 0, -4});  // stays dangerous, but is no blow
    double waited = 0;
    // Counts how long the boss holds back. The lower bound below shows that he waits for the
    // crown, the upper one that the hole in the floor does not hold him up.
    for (; LinesOf(boss).empty() && waited < 9; waited += 0.1) test.Seconds(0.1);
    EXPECT_GT(waited, 2.5);
    EXPECT_LT(waited, 3.5);
}

TEST_F(BossTasksTest, TheGroundStaysMarkedThatABeamHasStillToSweep) {
    auto& boss = Bring("Elder", {0, 0, 7},
                       Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: ElderSweep}}, {BDTimerDecision: "
                             "{duration: 1}}, {BTRotationAction: {timeToRotate: 2.2, angleToRotate: 65}}, "
                             "{BDTimerDecision: {duration: 9}}]"));
    // Without a marked sector this gives an empty list, so a sector that has gone and one that
    // never came look alike. That is why the first two results are asserted not to be empty.
    auto arc = [&] {
        auto* sector = boss.Owner().FindInChildren<SweptGround>();
        return sector ? sector->Owner().FindInChildren<LineView>()->points : std::vector<glm::vec3>();
    };
    test.Seconds(0.9);
    const auto whole = arc();
    ASSERT_THAT(whole, Not(IsEmpty()));
    // The turn lasts from 1 s to 3.2 s, so at 2.1 s half of it is done. For an arc of 65 degrees
    // the distance between its ends is then about 0.52 of the whole, well below the limit of 0.7.
    test.Seconds(1.2);
    const auto rest = arc();
    ASSERT_THAT(rest, Not(IsEmpty()));
    EXPECT_LT(glm::distance(rest.front(), rest.back()), 0.7f * glm::distance(whole.front(), whole.back()));
    test.Seconds(1.4);
    EXPECT_THAT(arc(), IsEmpty());
}

TEST_F(BossTasksTest, AWardenWhoseRoarIsInterruptedStillRagesInOneWay) {
    for (int i = 0; i < 6; ++i) {
        auto& boss = Bring("Warden", {0, 0, 7});
        // At 60 percent of his health the Warden begins to rage. The stun of one frame then falls
        // into his roar.
        boss.hp.SetValue(boss.hp.InitialValue * 0.6f);
        test.Seconds(0.3);
        boss.Stun(true);
        test.Frames();
        boss.Stun(false);
        test.Seconds(1);
        // None would mean that the interruption has cost him his rage, and two that a second look
        // was begun on top of the first.
        EXPECT_EQ(std::ranges::count_if(boss.Owner().FindAllInChildren<RageLook>(Object::Look::All),
                                        [](auto* look) { return look->HasBegun(); }),
                  1);
        boss.Owner().Destroy();
        test.Frames();
    }
}

TEST_F(BossTasksTest, TheWholeFloorIsLavaButForARingBeforeTheElder) {
    auto& boss = Bring("Elder", {0, 0, 9},
                       Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: FloorIsLava}}, {BDTimerDecision: "
                             "{duration: 99}}]"));
    EXPECT_EQ(Loses(2), 0) << "the warning";
    EXPECT_GT(SafeGround::DistanceFrom(hero->Owner().Position()), 2);
    EXPECT_GT(Loses(1), 0);
    // This puts the hero at z 6.2, inside the ring that is spared.
    hero->Owner().SetPosition(Place(boss) - glm::vec3(0, 0, 2.8f));
    EXPECT_EQ(SafeGround::DistanceFrom(hero->Owner().Position()), 0);
    // What still burns from the old place gets a moment to end before the loss is measured.
    test.Seconds(0.3);
    EXPECT_EQ(Loses(1.2), 0);
}

TEST_F(BossTasksTest, OnlyTheRimOfTheFallenCrownHurts) {
    Bring(
        "Warden", {0, 0, 8},
        Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: CrownFalls}}, {BDTimerDecision: {duration: 99}}]"));
    EXPECT_EQ(Loses(2.5), 0) << "in the middle";
    // The crown still lies there, only the hero has moved from its middle to 3.2 units beside it.
    hero->Owner().SetPosition({3.2f, 0, 0});
    EXPECT_GT(Loses(1), 0);
}

// The three measurements follow each other without a gap: warning until 1.4 s, the way down until
// 2.6 s, the way back until 4 s.
TEST_F(BossTasksTest, AThrownTreeRollsDownOneSideAndBackWhileTheWardenIsWithoutIt) {
    auto& boss = Bring("HardWarden", {0, 0, 7},
                       Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: TreeFallsRight}}, "
                             "{BDTimerDecision: {duration: 99}}]"));
    auto& body = *boss.Owner().FindInChildren<ModelView>();
    hero->Owner().SetPosition({3, 0, -6});
    EXPECT_EQ(Loses(1.4), 0) << "the warning";
    // He stood in the tree's way during the warning and leaves it just before the tree comes.
    hero->Owner().SetPosition({-1.5f, 0, -6});
    EXPECT_EQ(Loses(1.2), 0) << "beside its way";
    EXPECT_EQ(body.unladenFor, 1);
    hero->Owner().SetPosition({3, 0, 0});
    EXPECT_GT(Loses(1.4), 0) << "on its way back";
    EXPECT_EQ(body.unladenFor, 0);
}

TEST_F(BossTasksTest, TheHeroIsSafeBetweenTheArmsOfTheCrossOfIce) {
    // The first three lie on an arm, where x or z is 0. The last lies between two arms.
    const glm::vec3 places[] = {{0, 0, 0}, {0, 0, -5}, {4, 0, 0}, {2.5f, 0, 2.5f}};
    for (auto& place : places) {
        hero->Owner().SetPosition({0, 0, 0});
        auto& boss = Bring("HardYeti", {0, 0, 8},
                           Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: ChildFalls}}, "
                                 "{BDTimerDecision: {duration: 99}}]"));
        EXPECT_EQ(Loses(1.4), 0) << "the warning";
        hero->Owner().SetPosition(place);
        // The place itself tells what to expect: {4, 0, 0} must hurt because z is 0, {2.5, 0, 2.5}
        // must not.
        EXPECT_EQ(Loses(1) > 0, place.x == 0 || place.z == 0) << place.x << " " << place.z;
        boss.Owner().Destroy();
        // Keeps one cross from reaching into the next round.
        test.Seconds(3);
    }
}

TEST_F(BossTasksTest, NobodyStaysInsideABoss) {
    // The tree only waits, so no attack or walk of the boss can be what parts the two.
    auto& boss = Bring("Yeti", {0, 0, 0.4f}, Think("BDTimerDecision: {duration: 9}"));
    test.Seconds(0.4);
    EXPECT_GT(Apart(boss), 1.2f);
    EXPECT_EQ(boss.Owner().FindInChildren<ModelView>()->opacity, 1);
}

TEST_F(BossTasksTest, TheElderLeavesNobodyInPeaceBeforeHim) {
    Bring("Elder", {0, 0, 4.5f});
    double inPeace = 0, longest = 0;
    for (int i = 0; i < 120; ++i) {
        // A half second with a loss sets the count back to 0, any other adds 0.5. Thirteen quiet
        // ones in a row give 6.5 and pass, fourteen give 7 and fail. The 120 rounds cover a
        // minute.
        inPeace = Loses(0.5) > 0 ? 0 : inPeace + 0.5;
        longest = std::max(longest, inPeace);
    }
    EXPECT_LT(longest, 7) << "seconds";
}
