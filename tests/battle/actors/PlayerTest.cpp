/*
 * These tests put a hero copied from the "Hero" template on a flat floor and check how he moves,
 * aims, takes damage and dies. The fixture builds the floor, the hero and a TestLevel, and the
 * tests share them: a test drives the hero through simulated keys or direct calls, lets game time
 * pass and then compares positions or flags. The hero finds his enemies through the level's list,
 * so a test about shooting has to fill that list itself.
 */
#include "battle/actors/hero/Player.h"

#include "battle/actors/Arena.h"
#include "battle/actors/hero/PlayerAnimation.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/actors/hero/PlayerMovementIndicator.h"
#include "engine/draw/models/ModelView.h"
#include "engine/input/Input.h"
#include "engine/physics/RigidBody.h"
#include "engine/world/Template.h"

namespace {

class PlayerTest : public Arena {
protected:
    // The level is a member with an initializer, so it already exists when this body runs. The
    // hero and Runtime::OnBattle() are then both tied to it before the first frames pass.
    PlayerTest() {
        auto& floor = Object::Make("floor");
        floor.layer = Layers::Named("Floor");
        floor.SetPosition({0, -0.5f, 0});
        floor.Add<BoxCollider>().SetSize({40, 1, 40});
        player = LoadAsset<Template>("Hero")->Copy().Find<Player>();
        level.player = player;
        Runtime::OnBattle().LevelController = &level;
        player->Movement()->speed.SyncValue(4);
        auto& attack = *player->Attack();
        attack.attackSpeed.SyncValue(2);
        attack.attackPower.SyncValue(100);
        test.Frames(2);
    }
    // The extra frame after the key is released lets the game see the release before a test reads
    // the position or starts the next run.
    void Steer(const std::string& key, double seconds) {
        Engine::Input().Hold(key);
        test.Seconds(seconds);
        Engine::Input().Let(key);
        test.Frames();
    }
    // At the two attacks a second set in the constructor, a shot comes every 0.5 seconds. A length
    // of 0.4 leaves a gap of 0.1 seconds between two animations, so a test can tell one shot from
    // the next.
    void LetHimAttack() {
        // PlayerAnimation needs the settings of a hero, which don't exist in these tests.
        player->Owner().Find<PlayerAnimation>()->SetEnabled(false);
        player->Attack()->animationLength = 0.4f;
    }

    TestLevel& level = Object::Make("level").Add<TestLevel>();
    Player* player;
};

}  // namespace

// A second to the side covers 3.2 units, and a second along the arena covers 3.2 * 1.41, about
// 4.5. The z he had before the second run is subtracted, so only that run is measured.
TEST_F(PlayerTest, RunsWithTheStickAndFasterAlongTheArena) {
    Steer("Right", 1);
    glm::vec3 right = player->Owner().Position();
    EXPECT_NEAR(right.x, 3.2, 0.1);
    Steer("Up", 1);
    EXPECT_NEAR(player->Owner().Position().z - right.z, 3.2 * 1.41, 0.1);
    EXPECT_GT(player->Owner().Forward().z, 0.99f) << "and looks where he runs";
    // A disabled hero must ignore the stick. Another half second of running would add about 2.3 to
    // z, far more than the tolerance of 0.2.
    player->Enable(false);
    Steer("Up", 0.5);
    EXPECT_NEAR(player->Owner().Position().z, 3.2 * 1.41, 0.2);
}

// The speed goes below zero here, and he must stay exactly at the origin instead of running
// backwards.
TEST_F(PlayerTest, SlowedTwiceTheHeroStands) {
    player->Movement()->speed.SetValue(-2);
    Steer("Up", 0.5);
    EXPECT_EQ(Flat(player->Owner().Position()), glm::vec3(0));
}

TEST_F(PlayerTest, AnAllyDoesNotBlockHisWay) {
    // Both bodies are kinematic, so the hero can't clear his way by pushing them.
    Place({0, 0, 1.5f}, BattleSide::Player1()).Owner().Add<RigidBody>().kinematic = true;
    Place({0, 0, -1.5f}, BattleSide::Enemy()).Owner().Add<RigidBody>().kinematic = true;
    Steer("Up", 1);
    EXPECT_GT(player->Owner().Position().z, 4);
    // The second run starts from the origin again, 1.5 units from the enemy. Unhindered, it would
    // take him to about -4.5.
    player->Owner().SetPosition({});
    Steer("Down", 1);
    EXPECT_GT(player->Owner().Position().z, -1.5f) << "an enemy does";
}

// Nine cells surround the origin, 1 apart in x and 1.41 in z, and the hero stands in the middle
// one. After the ability he has to get out to the right. The way back to the left would bring him
// to about 0, so an x above 1.9 shows that the cells block him once more.
TEST_F(PlayerTest, ARevivedHeroWalksOutOfThePondOrTheBlocksInWhichHeStands) {
    for (auto* cell : {"Water", "Block"}) {
        player->Owner().SetPosition({});
        auto& cells = Object::Make("cells");
        for (int x = -1; x <= 1; ++x)
            for (int z = -1; z <= 1; ++z)
                LoadAsset<Template>(cell)->Copy(&cells).SetPosition({float(x), 0, float(z) * 1.41f});
        player->Attack()->ExecuteAbility(*LoadAsset<Ability>("walkThroughWallsRevive"));
        test.Seconds(4);
        Steer("Right", 1);
        EXPECT_GT(player->Owner().Position().x, 2) << cell;
        Steer("Left", 1);
        EXPECT_GT(player->Owner().Position().x, 1.9) << cell << ": outside it stops him again";
        // The cells of one kind have to go before the next kind is laid in the same place.
        cells.Destroy();
    }
}

TEST_F(PlayerTest, TurnsToHisTargetAndFiresWhileHeStands) {
    level.enemies = {&Place({5, 0, 0}, BattleSide::Enemy())};
    LetHimAttack();
    int shots = 0, cancelled = 0;
    player->Attack()->onCancelAttack.Subscribe([&] { ++cancelled; });
    bool wasIn = false;
    // A shot is counted only in the frame in which the animation flag rises, because the flag
    // stays up for many frames. Six shots at two a second mean that the 180 frames last three
    // seconds.
    for (int frame = 0; frame < 180; ++frame) {
        test.Frames();
        shots += player->Attack()->isInAttackAnimation && !wasIn;
        wasIn = player->Attack()->isInAttackAnimation;
    }
    EXPECT_GT(player->Owner().Forward().x, 0.99f);
    EXPECT_NEAR(shots, 6, 1) << "two a second";
    Steer("Up", 0.3);
    // The counter has run since before the first shot, so this also shows that no attack was
    // cancelled while he stood still.
    EXPECT_EQ(cancelled, 1);
    EXPECT_FALSE(player->Attack()->canAttack && player->Movement()->Direction() != glm::vec3(0));
}

// The first enemy is nearer at the start, 4 units against 6. Then the other one moves to a
// distance of 2 and a wall rises between the hero and the first, yet he keeps his target. Only the
// death of the first makes him change.
TEST_F(PlayerTest, KeepsHisTargetUntilItCannotBeAimedAt) {
    auto &first = Place({4, 0, 0}, BattleSide::Enemy()), &other = Place({0, 0, 6}, BattleSide::Enemy());
    level.enemies = {&first, &other};
    LetHimAttack();
    test.Seconds(0.6);
    EXPECT_EQ(player->Attack()->Target(), &first);
    other.Owner().SetPosition({0, 0, 2});
    Wall({2, 0.5f, 0}, {1, 1, 1});
    test.Seconds(0.6);
    EXPECT_EQ(player->Attack()->Target(), &first);
    // Only the flag is set and the test leaves the enemy in level.enemies, so the choice of a
    // target has to look at the flag.
    first.isDie = true;
    test.Seconds(0.6);
    EXPECT_EQ(player->Attack()->Target(), &other);
}

// The poison deals 500 to a hero with 120, but damage of the type PassiveEnchantment stops at 1. A
// default hit of 5 then kills him, and resurrection brings back the full 120.
TEST_F(PlayerTest, PoisonLeavesOneHealthPointAndDeathDisablesTheHero) {
    player->hp.SyncValue(120);
    player->TakeDamage("poison", nullptr, {500, false, false}, AttackType::PassiveEnchantment);
    EXPECT_EQ(player->hp.Value(), 1);
    player->TakeDamage("bite", nullptr, {5, false, false}, AttackType::Default);
    EXPECT_TRUE(player->isDie);
    EXPECT_FALSE(player->Enabled());
    player->Resurrect();
    EXPECT_TRUE(player->Enabled());
    EXPECT_EQ(player->hp.Value(), 120);
}

TEST_F(PlayerTest, AHitThrowsBackHisPictureButNotHim) {
    auto& attacker = *Place({0, 0, 3}, BattleSide::Enemy()).Owner().Find<Attacker>();
    auto& body = *player->Owner().FindInChildren<ModelView>();
    player->TakeDamage("bite", &attacker, {5, false, false}, AttackType::Default);
    test.Seconds(0.1);
    EXPECT_LT(body.Owner().Position().z, -0.3f);
    EXPECT_EQ(Flat(player->Owner().Position()), glm::vec3(0));
    EXPECT_TRUE(body.flash > 0 && body.isDazed);
    test.Seconds(0.7);
    EXPECT_EQ(Flat(body.Owner().Position()), glm::vec3(0));
    EXPECT_TRUE(body.flash == 0 && !body.isDazed);
}

TEST_F(PlayerTest, ItsAnimationHasAPreviewMode) {
    auto& animation = *player->Owner().Find<PlayerAnimation>();
    EXPECT_FALSE(animation.IsPreview());
    animation.SetIsPreview(true);
    EXPECT_TRUE(animation.IsPreview());
}

// The sign is a child of the hero and would face along the x axis after his quarter turn. The
// keeper has to hold it facing along z.
TEST_F(PlayerTest, WhatKeepsItsOrientationDoesNotTurnWithTheHero) {
    auto& sign = Object::Make("sign", &player->Owner());
    sign.Add<WorldOrientationKeeper>();
    player->Movement()->Turn(FromAngles({0, 90, 0}));
    test.Frames();
    EXPECT_GT(sign.Forward().z, 0.99f);
}
