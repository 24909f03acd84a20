#include <algorithm>
#include <cmath>
#include <set>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/effects/BeamSupportFX.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/combat/AttackLine.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "engine/draw/models/ModelView.h"

/// Each kind of enemy in the balance must exist and move. If the hero only stands still, it
/// must damage him sooner or later.
TEST_F(EnemyArena, EveryKindHurtsAHeroWhoStandsStill) {
    auto& balance = Runtime::GameSettings().data.enemies;
    auto kinds = std::ranges::count_if(balance, [](auto& row) { return row.level == 1; });
    EXPECT_EQ(std::ssize(Engine::Assets().NamesOf("EnemyDesignerData")), kinds);
    for (auto& row : balance) {
        hero->hp.SetValue(hero->hp.InitialValue);
        hero->Owner().SetPosition({0, 0, 0});  // the last enemy may have pushed him away
        glm::vec3 start{3, 0, 7};
        auto& enemy = Bring(row.name, start);
        EXPECT_EQ(enemy.IsBoss(), row.isBoss == "BOSS") << row.name;
        float moved = 0;
        double waited = 0;
        bool walks = row.movementSpeed.Value() > 0;
        auto isHurt = [&] { return hero->hp.Value() < hero->hp.InitialValue; };
        for (; waited < 25 && (!isHurt() || (walks && moved <= 0.3f)); waited += 0.5) {
            // An enemy who has hurt the hero without moving must follow him, or get out of his way.
            if (isHurt()) hero->Owner().SetPosition(start - glm::vec3(0, 0, std::fmod(waited, 6) < 3 ? 3 : 11));
            test.Seconds(0.5);
            moved = std::max(moved, glm::distance(Place(enemy), start));
        }
        EXPECT_TRUE(isHurt()) << row.name << " never hurts anybody";
        EXPECT_EQ(moved > 0.3f, walks) << row.name << " has moved " << moved;
        for (auto& one : std::exchange(level.enemies, {}))
            if (one) one->Owner().Destroy();
    }
}

/// These kinds must not wait until they see the hero. Otherwise, neither he nor they would ever move.
TEST_F(EnemyArena, ChasingKindsReachAHeroBehindAWall) {
    Box("LevelWall", {0, 1, 4}, {5, 3, 0.6f});
    field.Find<NavSurface>()->Bake();
    for (std::string kind : {"Biter", "Drifter", "Fuse", "Lobber", "Mole", "Pouncer"}) {
        hero->hp.SetValue(hero->hp.InitialValue);
        hero->Owner().SetPosition({0, 0, 0});
        Bring(kind, {0.7f, 0, 5.5f});
        for (int tries = 0; tries < 20 && hero->hp.Value() == hero->hp.InitialValue; ++tries) test.Seconds(1);
        EXPECT_LT(hero->hp.Value(), hero->hp.InitialValue) << kind;
        for (auto& one : std::exchange(level.enemies, {}))
            if (one) one->Owner().Destroy();
    }
}

/// The FireLily's line is shown until it burns, and the player sees the fire that kills his hero.
TEST_F(EnemyArena, ALineIsShownUntilItBurns) {
    auto& lily = Bring("FireLily", {0, 0, 5});
    auto isAimed = [&] { return lily.Owner().FindInChildren<AttackLine>() != nullptr; };
    auto fires = [] { return BeamSupportFX::Shown().size(); };
    for (double waited = 0; waited < 20 && !isAimed(); waited += 0.01) test.Seconds(0.01);
    while (fires() == 0) {
        ASSERT_TRUE(isAimed()) << "the line ends before the fire";
        test.Frames(1);
    }
}

/// Several lines of each of them would cover the floor.
TEST_F(EnemyArena, WhoeverShowsSeveralLinesWaitsForHisTurn) {
    for (std::string kind : {"Mole", "SkullStalk", "Drifter", "Shade"}) {
        std::vector<Enemy*> all;
        for (float x : {-3.f, 0.f, 3.f}) all.push_back(&Bring(kind, {x, 0, 6}));
        std::set<Enemy*> seen;
        for (double waited = 0; waited < 30 && seen.size() < all.size(); waited += 0.02) {
            hero->hp.SetValue(hero->hp.InitialValue);
            test.Seconds(0.02);
            auto aims = [](Enemy* enemy) { return AttackLine::AnyAnnounced(enemy->Owner()); };
            ASSERT_LE(std::ranges::count_if(all, aims), 1) << kind;
            std::ranges::copy_if(all, std::inserter(seen, seen.end()), aims);
        }
        EXPECT_EQ(seen.size(), all.size()) << kind << ": each gets his turn";
        for (auto& one : std::exchange(level.enemies, {}))
            if (one) one->Owner().Destroy();
    }
}

/// A lane is shown before the Warden charges. Whoever still stands in it is hit, even at its far end, and only once.
TEST_F(EnemyArena, TheWardensChargeHitsEverybodyInItsLaneOnce) {
    int hits = 0;
    Disposables listening;
    listening +=
        Runtime::EventService().Battle.PlayerHit.Subscribe([&](auto& hit) { hits += hit.sourceId == "Trample"; });
    for (float x : {-5.5f, 0.f, 5.5f}) {
        hits = 0;
        const glm::vec3 place{x, 0, -9.4f};
        hero->Owner().SetPosition(place);
        auto& warden = Bring("Warden", {0, 0, 9});
        for (double waited = 0; waited < 20 && hits == 0; waited += 0.1) {
            hero->Owner().SetPosition(place);  // the attacks come in random order; another one may have pushed him
            test.Seconds(0.1);
        }
        test.Seconds(1);
        EXPECT_EQ(hits, 1) << "at " << x;
        warden.Owner().Destroy();
        level.enemies.clear();
    }
}

/// It slides past the hero, and then stands with its back to him.
TEST_F(EnemyArena, ASnowImpGoesOnHittingAHeroWhomItHasSlidPast) {
    int hits = 0;
    Disposables listening;
    listening += Runtime::EventService().Battle.PlayerHit.Subscribe([&](auto&) { ++hits; });
    Bring("SnowImp", {0, 0, 8});
    test.Seconds(12);
    EXPECT_GT(hits, 3);
}

TEST_F(EnemyArena, ABossOfAHardWorldHasALookOfItsOwn) {
    auto lookOf = [this](const std::string& kind, GameMode mode) {
        Runtime::LevelSettingsProvider().SetGameMode(mode);
        auto& boss = Bring(kind, {0, 0, 7});
        auto model = EnemyDesignerData::FindEnemyModel(boss.Owner()).Find<ModelView>()->model;
        boss.Owner().Destroy();
        return model->Name();
    };
    for (auto& row : Runtime::GameSettings().data.enemies)
        if (row.isBoss == "BOSS")
            EXPECT_EQ(lookOf(row.name, GameMode::Hard), "Hard" + lookOf(row.name, GameMode::Default));
}

/// Whoever stands on a boss is warned, and thrown aside unless he goes away.
TEST_F(EnemyArena, NobodyIsSafeInsideABoss) {
    int hits = 0;
    Disposables listening;
    listening +=
        Runtime::EventService().Battle.PlayerHit.Subscribe([&](auto& hit) { hits += hit.sourceId == "ShakeOff"; });
    auto& warden = Bring("Warden", {0, 0, 3}, Think("BDTimerDecision: {duration: 100}"));
    auto standFor = [&](double seconds) {
        hero->Owner().SetPosition(Place(warden));
        test.Seconds(seconds);
    };
    for (int i = 0; i < 3; ++i) {
        standFor(0.8);
        hero->Owner().SetPosition({0, 0, -5});
        test.Seconds(2);
    }
    EXPECT_EQ(hits, 0) << "he had left in time";
    standFor(1.6);
    EXPECT_EQ(hits, 1);
    EXPECT_GT(Apart(warden), 1.9f);
}

/// Behind a boss, his body hides the hero, and everywhere else the hero could just go on shooting.
TEST_F(EnemyArena, ABossLetsNobodyHideBehindHimOrStandStill) {
    int hits = 0;
    Disposables listening;
    listening +=
        Runtime::EventService().Battle.PlayerHit.Subscribe([&](auto& hit) { hits += hit.sourceId == "ShakeOff"; });
    auto& warden = Bring("Warden", {0, 0, 3}, Think("BDTimerDecision: {duration: 100}"));
    hero->Owner().SetPosition(Place(warden) + glm::vec3(0.2f, 0, 2));
    test.Seconds(0.35);
    EXPECT_GT(hero->Owner().Position().x - Place(warden).x, 1.2f);
    for (int i = 0; i < 3; ++i) {
        hero->Owner().SetPosition({i % 2 ? 2 : -2, 0, -5});
        test.Seconds(2);
    }
    EXPECT_EQ(hits, 0) << "he has kept moving";
    test.Seconds(1.5);
    EXPECT_EQ(hits, 1);
}

/// A boss swells while he warns. A stun or a leap ends the warning, and the next one may follow at once.
TEST_F(EnemyArena, ABossKeepsHisSizeWhenHisWarningIsInterrupted) {
    auto& warden = Bring("Warden", {0, 0, 3}, Think("BDTimerDecision: {duration: 100}"));
    auto& fighter = *warden.Owner().Find<IAbilityEnemy>();
    const auto size = [&] { return warden.Owner().FindInChildren<ModelView>()->Owner().Local().scale.x; };
    const float usual = size();
    hero->Owner().SetPosition({0, 0, -5});
    for (double waited = 0; waited < 5 && size() < usual * 1.1f; waited += 0.01) test.Seconds(0.01);
    ASSERT_GT(size(), usual * 1.1f);
    fighter.SetStunned(true);
    test.Frames(2);
    fighter.SetStunned(false);
    test.Seconds(1.5);
    EXPECT_NEAR(size(), usual, 0.01f);
}

/// Two splinters of the Elder take the hero between them. The last one has nobody to do that with.
TEST_F(EnemyArena, TwoSplintersMakeAWallOfFireThatPassesTheHero) {
    level.GetAllSectionData()[0].bounds = {{0, 0, 0}, {6, 1, 10}};
    auto both = Think(R"(
sequence:
  - BDTimerDecision: {duration: 0.5}
  - selector: [{BTFlankTargetAction: {target: $Target, duration: 5.8}}, {SetFlag: {flag: $IsAlone}}])");
    auto& one = Bring("Splinter", {1, 0, 6}, both);
    auto& other = Bring("Splinter", {2, 0, 6}, both);
    const float usual = other.movementSpeed.Value();
    while (!Tree(one).IsRunning()) test.Frames();
    test.Seconds(2.1);
    EXPECT_LT(Place(one).x, -4);
    EXPECT_GT(Place(other).x, 4);
    const float before = Place(one).z;
    EXPECT_GT(std::abs(before), 1.5f);
    test.Seconds(3.6);
    EXPECT_LT(before * Place(one).z, 0) << "they have passed him";
    EXPECT_NEAR(Place(one).z, Place(other).z, 0.7f);
    one.Die();
    test.Seconds(1);
    EXPECT_FLOAT_EQ(other.movementSpeed.Value(), usual);
    EXPECT_TRUE(Tree(other).variables.Place<bool>("IsAlone"));
}

TEST_F(EnemyArena, ASlowedSplinterAlsoFlanksMoreSlowly) {
    level.GetAllSectionData()[0].bounds = {{0, 0, 0}, {6, 1, 10}};
    const auto both = Think("sequence: [BDTimerDecision: {duration: 0.5}, BTFlankTargetAction: {target: $Target}]");
    auto& slowed = Bring("Splinter", {1, 0, 6}, both);
    auto& other = Bring("Splinter", {2, 0, 6}, both);
    const float lost = slowed.movementSpeed.InitialValue / 2;
    slowed.movementSpeed.Add(-lost);
    test.Seconds(1);
    ASSERT_GT(other.movementSpeed.Value(), other.movementSpeed.InitialValue) << "they run to the edges";
    EXPECT_FLOAT_EQ(slowed.movementSpeed.Value(), other.movementSpeed.Value() / 2);
}

/// The hero decides when it moves, and when it is open.
TEST_F(EnemyArena, AStoneAngelMovesOnlyWhileTheHeroDoes) {
    auto& angel = Bring("StoneAngel", {0, 0, 8});
    for (float x : {-4.f, 4.f})
        Bring("Biter", {x, 0, 9}, Think("BDTimerDecision: {duration: 100}"));  // among the last, it stays open
    angel.hp.SyncValue(10000);
    auto walk = [&](double seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            hero->Owner().SetPosition(hero->Owner().Position() + glm::vec3(0.02f, 0, 0));
            test.Frames();
        }
    };
    auto lostBy = [&](int shot) {
        const float before = angel.hp.Value();
        angel.TakeDamage("shot", hero->Attack(), {shot, false, false}, AttackType::Default);
        return before - angel.hp.Value();
    };
    const glm::vec3 first = Place(angel);
    test.Seconds(2);
    EXPECT_LT(glm::distance(Place(angel), first), 0.1f);
    EXPECT_FLOAT_EQ(lostBy(100), 30) << "it is of stone";
    walk(0.8);
    EXPECT_GT(glm::distance(Place(angel), first), 2);
    EXPECT_FLOAT_EQ(lostBy(100), 100);
    test.Seconds(0.3);
    const glm::vec3 stopped = Place(angel);
    EXPECT_FLOAT_EQ(lostBy(100), 200) << "its heart lies open";
    test.Seconds(1.3);
    EXPECT_LT(glm::distance(Place(angel), stopped), 0.1f);
    EXPECT_FLOAT_EQ(lostBy(100), 30);

    // Near him, it strikes, unless he stops while it draws itself up.
    angel.Owner().SetPosition(hero->Owner().Position() + glm::vec3(1.5f, 0, 0));
    const float health = hero->hp.Value();
    walk(0.4);
    test.Seconds(1);
    EXPECT_EQ(hero->hp.Value(), health);
    walk(0.9);
    EXPECT_LT(hero->hp.Value(), health);
}

TEST_F(EnemyArena, WhoeverDiesInAnotherShapeFadesLikeTheOthers) {
    auto& enemy = Bring({0, 0, 4}, "BDTimerDecision: {duration: 100}");
    auto& body = enemy.Owner().FindInChildren<ModelView>()->Owner();
    LoadAsset<Ability>("HexedHen")->Execute({}, Runtime::AbilityEnvironment(), *enemy.Owner().Find<IAbilityEnemy>());
    test.Frames(2);
    EXPECT_FALSE(body.IsActive());
    enemy.Die();
    test.Seconds(0.4);
    EXPECT_TRUE(body.IsActive());
    EXPECT_LT(body.Find<ModelView>()->opacity, 0.6f);
}
