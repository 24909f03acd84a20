/*
 * Times a crowded fight, once as the bare step of the engine and once with the drawing. Battle
 * does the setting up in its constructor: it starts the engine on a folder of its own, makes the
 * services, builds the arena with its fighters, fires the shots and lets them spread, so none of
 * that falls into a measured frame. The benchmarks then call Frame over and over on that one
 * battle and gather microseconds, from which they report medians or a high percentile.
 * StepOfABattle also times AskAlone, which puts the shots' questions to the physics without moving
 * the shots.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "Game.h"
#include "StartOptions.h"
#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/BattleSide.h"
#include "battle/actors/Enemy.h"
#include "battle/actors/EnemyDesignerData.h"
#include "battle/actors/Player.h"
#include "battle/level/LevelController.h"
#include "core/ConstantGameSettings.h"
#include "core/Runtime.h"
#include "engine/base/Random.h"
#include "engine/draw/ArenaView.h"
#include "engine/draw/Screen.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "settings/GameObjects.h"
#include "settings/GameSettings.h"
#include "state/PlayerState.h"
#include "support/Folder.h"

namespace {

/// A map that never changes.
class Field : public LevelController {
public:
    // Any side but the enemies' own gets an empty list. The list is returned by value, so a caller
    // can't change the field's own.
    std::vector<Combat*> GetEnemies(const BattleSide& side) const override {
        return side == BattleSide::Enemy() ? enemies : std::vector<Combat*>();
    }
    ::Player* Player() const override { return player; }
    glm::vec3 EndOfSection() const override { return {}; }

    std::vector<Combat*> enemies;
    ::Player* player = nullptr;
    LevelSection section;
};

/// The thick of a battle: a walled arena with stones, sixty enemies of all kinds who do what they do, and five hundred
/// shots that bounce through it.
class Battle {
public:
    static constexpr int enemyCount = 60, shotCount = 500;

    // The order matters: the types are registered and the services made before the scene loads,
    // and Shoot needs the hero that Build finds.
    Battle() {
        RegisterGame(Engine::Types());
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->gameObjects = std::make_shared<GameObjects>();
        Runtime::CreateServices(constants, std::make_shared<GameSettings>(), std::make_shared<PlayerState>());
        // Fills the settings object that the services already hold, instead of replacing it.
        Runtime::GameSettings().data = LoadAsset<GameSettings>("GameSettings")->data;
        Engine::Scenes().LoadNow("Field");
        auto& view = Object::Make("view");
        view.SetPosition({0, 0, 10});
        view.Add<ArenaView>();
        Build();
        Shoot();
    }
    void Frame() { engine.Frame(1 / 60.f); }
    const std::vector<Bullet>& Bullets() { return Runtime::OnBattle().BulletWorld->Bullets(); }

    /// What fighters and shots ask in a frame of the physics and the ground, and nothing else.
    int AskAlone() {
        Engine::Physics().RunFrame(1 / 60.f);
        Engine::Navigation().RunFrame(1 / 60.f);
        int met = 0;
        auto& physics = Engine::Physics();
        const unsigned layers = hero->CollisionMask();
        for (auto& bullet : Bullets()) {
            // A step is one frame's way. The ray starts a fifth of a step behind the shot and is
            // 1.4 steps long, so it ends a fifth beyond the next position: at speed 8 a step is
            // 0.133 and the ray 0.187.
            glm::vec3 step = bullet.velocity / 60.f, from = bullet.position - step * 0.2f;
            from.y = 0.5f;
            // The sphere is cast when the ray has met nothing, so a shot costs one or two queries
            // and adds at most one to the count.
            met += physics.Ray(from, step, glm::length(step) * 1.4f, layers) ||
                   physics.SphereCast(bullet.position + step / 2.f, 0.2f, {}, 0, layers);
        }
        return met;
    }

private:
    // Static, because it runs while the engine member is being initialised, before the battle's
    // other members exist.
    static EngineOptions Options(const Folder& folder) {
        folder.Write("Field.Scene.yaml", "[{name: Battle, children: [{template: BattleHud}]}]");
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest).engine;
        options.content.push_back(folder.path);
        options.data = folder.path;
        // A fixed seed gives the same stones, places and angles in each run, so that runs can be
        // compared.
        options.seed = 1;
        return options;
    }
    // Stays half a unit inside the walls, whose inner faces are at x = -5.5 and 5.5 and at z = 0.5
    // and 19.5.
    static glm::vec3 Somewhere() { return {Engine::Random().Range(-5.f, 5.f), 0, Engine::Random().Range(1.f, 19.f)}; }
    void Wall(const char* layer, glm::vec3 at, glm::vec3 size) {
        auto& wall = Object::Make("wall", &field->Owner());
        wall.layer = Layers::Named(layer);
        wall.SetPosition(at);
        wall.Add<BoxCollider>().SetSize(size);
    }

    void Build() {
        field = &Object::Make("field").Add<Field>();
        // One unit thick and centred at -0.5, so its top is at height 0, where the fighters are
        // put.
        Wall("Floor", {0, -0.5f, 10}, {12, 1, 20});
        for (float side : {-1.f, 1.f}) {
            Wall("Wall", {side * 6, 1, 10}, {1, 2, 21});
            Wall("Wall", {0, 1, 10 + side * 10}, {12, 2, 1});
        }
        for (int i = 0; i < 12; ++i) Wall("LevelWall", Somewhere() + glm::vec3(0, 0.5f, 0), {1, 1, 1});
        auto& player = LoadAsset<Template>("finn")->Copy();
        player.SetPosition({0, 0, 10});
        hero = player.Find<IAbilityEnemy>();
        field->player = player.Find<Player>();
        field->player->hp.SyncValue(1e9f);
        // Baked once, when floor, walls and stones stand. What should count as ground or obstacle
        // has to be added above this line.
        field->Owner().Add<NavSurface>().Bake();
        Runtime::OnBattle().LevelController = field;
        for (int i = 0; i < enemyCount; ++i) {
            // Sixty enemies over six kinds make ten of each. The 6 in the index below must follow
            // the length of this list.
            static constexpr const char* kinds[] = {"Biter", "Marksman", "Ram", "Drifter", "Bouncer", "Lobber"};
            auto& enemy = LoadAsset<EnemyDesignerData>(kinds[i % 6])->Create(1, {1e6f, 1}, Somewhere());
            enemy.Enable(true);
            field->enemies.push_back(&enemy);
        }
    }

    void Shoot() {
        // A copy, so that the changes below aren't made to the loaded asset itself.
        auto shots = std::make_shared<AbilityNextGen>(*LoadAsset<AbilityNextGen>("StraightShot"));
        auto& bullet = shots->bullet;
        // The long life, the billion bounces and the ban on destruction keep the number of shots
        // steady; otherwise later frames would have less to do than early ones.
        bullet.lifeTime = 1e6;
        bullet.speed = 8;
        bullet.bounceFromObstacles = true;
        bullet.bounceFromObstaclesCount = 1 << 30;
        bullet.collisionFx = nullptr;
        bullet.disableDestroyAfterCollision = true;
        bullet.emissions.clear();
        for (int i = 0; i < shotCount; ++i)
            bullet.emissions.push_back({.rotation = {0, Engine::Random().Range(0.f, 360.f), 0}});
        shots->Execute(AbilityContext(), Runtime::AbilityEnvironment(), *hero);
        // Five seconds in which the shots leave the hero, where they all start, and spread over
        // the arena.
        for (int i = 0; i < 300; ++i) Frame();
    }

    // Must stay above the engine: members are built in this order, and Options writes the scene
    // into this folder.
    Folder folder;
    Engine engine{Options(folder)};
    Field* field = nullptr;
    IAbilityEnemy* hero = nullptr;
};

double MicrosecondsOf(const std::function<void()>& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}
// Takes a copy, so the caller's order is kept. Of an even number it gives the upper middle one, of
// 2000 the one at index 1000; the list mustn't be empty.
double Median(std::vector<double> all) {
    std::ranges::sort(all);
    return all[all.size() / 2];
}

/// A frame of the battle and its bare queries in turn, so that whatever slows the device slows both.
void StepOfABattle(benchmark::State& state) {
    Battle battle;
    std::vector<double> steps, queries;
    int met = 0;
    for (auto _ : state) {
        steps.push_back(MicrosecondsOf([&] { battle.Frame(); }));
        queries.push_back(MicrosecondsOf([&] { met += battle.AskAlone(); }));
    }
    // Keeps the optimiser from dropping queries whose answers nobody else reads.
    benchmark::DoNotOptimize(met);
    state.counters["shots"] = double(battle.Bullets().size());
    state.counters["step, us"] = Median(steps);
    state.counters["queries, us"] = Median(queries);
    // Depends less on the speed of the device than the times do: 3000 us beside 1000 us gives 3 on
    // a slow one, and 1500 beside 500 gives 3 on a fast one.
    state.counters["ratio"] = Median(steps) / Median(queries);
}
BENCHMARK(StepOfABattle)->Iterations(2000)->Unit(benchmark::kMicrosecond);

/// Goal: step and picture together take at most 8 ms in 99 of 100 frames.
void FrameOfABattle(benchmark::State& state) {
    Battle battle;
    std::vector<double> frames;
    for (auto _ : state)
        frames.push_back(MicrosecondsOf([&] {
            battle.Frame();
            Engine::Screen().DrawFrame();
        }));
    state.counters["median, us"] = Median(frames);
    std::ranges::sort(frames);
    // Of 1000 sorted frames this is index 990, so at most nine were slower.
    state.counters["99 of 100, us"] = frames[frames.size() * 99 / 100];
}
BENCHMARK(FrameOfABattle)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
