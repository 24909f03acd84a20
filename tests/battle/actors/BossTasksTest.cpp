#include "abilities/bullets/BulletWorld.h"
#include "abilities/effects/SafeGround.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/enemies/RageLook.h"
#include "engine/draw/arena/LineView.h"
#include "engine/draw/models/ModelView.h"

using testing::IsEmpty;
using testing::Not;

namespace {

struct BossTasksTest : EnemyArena {
    /// The health that the hero loses within `seconds`.
    float Loses(double seconds) {
        const float before = hero->hp.Value();
        test.Seconds(seconds);
        return before - hero->hp.Value();
    }
};

}  // namespace

TEST_F(BossTasksTest, TheThrownCrownFliesAlongTheBandThatShowedItsWay) {
    auto& boss =
        Bring("Warden", {0, 0, 7},
              Think("sequence: [{parallel: [{BTWatchToTargetAction: {target: $Target, duration: 0.5}}, "
                    "{BTShowAttackLineAction: {target: $Target, targetType: LootOn, curve: ThrownCrown, duration: "
                    "0.6}}]}, {BTExecuteAbilityAction: {nextGenAbility: ThrownCrown}}, {BDTimerDecision: "
                    "{duration: 9}}]"));
    auto& body = *boss.Owner().FindInChildren<ModelView>();
    test.Seconds(0.55);
    std::vector<glm::vec3> band;
    for (auto* line : boss.Owner().FindAllInChildren<LineView>())
        if (line->Owner().tag == "FX") band = line->points;
    ASSERT_THAT(band, Not(IsEmpty()));
    EXPECT_LT(glm::distance(band.front(), band.back()), 1) << "back to his head";

    const float health = hero->hp.Value();
    float farthestOff = 0, farthest = 0;
    test.Seconds(0.2);
    EXPECT_EQ(body.bareFor, 1);
    for (int i = 0; i < 22; ++i) {
        test.Seconds(0.1);
        for (auto& crown : Runtime::OnBattle().BulletWorld->Bullets()) {
            float off = 100;
            for (auto& point : band) off = std::min(off, glm::length(Flat(point - crown.position)));
            farthestOff = std::max(farthestOff, off);
            farthest = std::max(farthest, glm::length(Flat(crown.position - Place(boss))));
        }
    }
    EXPECT_GT(farthest, 8);
    EXPECT_LT(farthestOff, 1.2f);
    EXPECT_LT(hero->hp.Value(), health);
    test.Seconds(0.6);
    EXPECT_EQ(body.bareFor, 0);
}

TEST_F(BossTasksTest, HeIsBareheadedUntilHisLastCrownIsBack) {
    auto& boss =
        Bring("Warden", {0, 0, 7},
              Think("sequence: [{BTAddEnchantment: {nextGenAbility: Bareheaded}}, {BDTimerDecision: {duration: "
                    "4.5}}, {BTExecuteAbilityAction: {nextGenAbility: ThrownCrown}}, {BDTimerDecision: "
                    "{duration: 9}}]"));
    test.Seconds(6);  // the first one is back
    EXPECT_EQ(boss.Owner().FindInChildren<ModelView>()->bareFor, 1);
    test.Seconds(2);
    EXPECT_EQ(boss.Owner().FindInChildren<ModelView>()->bareFor, 0);
}

TEST_F(BossTasksTest, AWardenWhoseRoarIsInterruptedStillRagesInOneWay) {
    for (int i = 0; i < 6; ++i) {
        auto& boss = Bring("Warden", {0, 0, 7});
        boss.hp.SetValue(boss.hp.InitialValue * 0.6f);
        test.Seconds(0.3);
        boss.Stun(true);
        test.Frames();
        boss.Stun(false);
        test.Seconds(1);
        EXPECT_EQ(std::ranges::count_if(boss.Owner().FindAllInChildren<RageLook>(Object::Look::All),
                                        [](auto* look) { return look->HasBegun(); }),
                  1);
        boss.Owner().Destroy();
        test.Frames();
    }
}

TEST_F(BossTasksTest, TheWholeFloorIsLavaButForTheFeetOfTheElder) {
    auto& boss = Bring("Elder", {0, 0, 7},
                       Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: FloorIsLava}}, {BDTimerDecision: "
                             "{duration: 99}}]"));
    EXPECT_EQ(Loses(2), 0) << "the warning";
    EXPECT_GT(SafeGround::DistanceFrom(hero->Owner().Position()), 2);
    EXPECT_GT(Loses(1), 0);
    hero->Owner().SetPosition(Place(boss) - glm::vec3(0, 0, 2.8f));
    EXPECT_EQ(SafeGround::DistanceFrom(hero->Owner().Position()), 0);
    test.Seconds(0.3);
    EXPECT_EQ(Loses(1.2), 0);
}

TEST_F(BossTasksTest, OnlyTheRimOfTheFallenCrownHurts) {
    Bring(
        "Warden", {0, 0, 8},
        Think("sequence: [{BTExecuteAbilityAction: {nextGenAbility: CrownFalls}}, {BDTimerDecision: {duration: 99}}]"));
    EXPECT_EQ(Loses(2.5), 0) << "in the middle";
    hero->Owner().SetPosition({3.2f, 0, 0});
    EXPECT_GT(Loses(1), 0);
}

TEST_F(BossTasksTest, NobodyStaysInsideABoss) {
    auto& boss = Bring("Yeti", {0, 0, 0.4f}, Think("BDTimerDecision: {duration: 9}"));
    test.Seconds(0.4);
    EXPECT_GT(Apart(boss), 1.2f);
    EXPECT_EQ(boss.Owner().FindInChildren<ModelView>()->opacity, 1);
}

TEST_F(BossTasksTest, TheElderLeavesNobodyInPeaceBeforeHim) {
    Bring("Elder", {0, 0, 4.5f});
    double inPeace = 0, longest = 0;
    for (int i = 0; i < 120; ++i) {
        inPeace = Loses(0.5) > 0 ? 0 : inPeace + 0.5;
        longest = std::max(longest, inPeace);
    }
    EXPECT_LT(longest, 7) << "seconds";
}
