#include <algorithm>
#include <cmath>
#include <set>

#include "abilities/AbilityContext.h"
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
