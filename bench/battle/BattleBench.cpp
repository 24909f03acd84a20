#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/IAbilityEnvironment.h"
#include "abilities/bullets/BulletWorld.h"
#include "app/Game.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/look/WaterView.h"
#include "battle/level/map/CurrentMap.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Random.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ground/MeshView.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/script/Script.h"
#include "engine/sound/Sounds.h"
#include "engine/sound/Synthesizer.h"
#include "engine/world/Assets.h"
#include "engine/world/Scenes.h"
#include "measure/FrameTimes.h"
#include "online/analytics/StatModule.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "sound/config/SoundConfig.h"
#include "support/PlayersDevice.h"
#include "ui/hud/HitPopupText.h"
#include "ui/hud/coins/CoinFXManager.h"

namespace {

/// Runs only the physics, the navigation, and the two queries with which a shot near something looks for what it hits,
/// for all shots. The game spares those that are far from everything. `layers` are the layers that the shots can hit;
/// all shots belong to the same side.
int RunQueries(unsigned layers) {
    Engine::Physics().RunFrame(1 / 60.f);
    Engine::Navigation().RunFrame(1 / 60.f);
    int met = 0;
    auto& physics = Engine::Physics();
    for (auto& bullet : Runtime::OnBattle().BulletWorld->Bullets()) {
        glm::vec3 step = bullet.velocity / 60.f, from = bullet.position - step * 0.2f;
        from.y = 0.5f;
        met += physics.Ray(from, step, glm::length(step) * 1.4f, layers, Physics::Triggers::Hit) ||
               physics.SphereCast(bullet.position + step / 2.f, 0.2f, {}, 0, layers);
    }
    return met;
}

/// A crowded battle: a section with crates, sixty active enemies of six kinds, and five hundred of their shots that
/// bounce off the walls.
class Battle {
public:
    static constexpr int enemyCount = 60, shotCount = 500;

    /// Without `hasSound`, no sounds are configured, so the battle is silent. `hazards` adds forty hazards, and twelve
    /// laser beams that never switch off.
    explicit Battle(bool hasSound = true, bool hazards = false, bool debug = false) : game(Options(hazards, debug)) {
        if (!hasSound) *LoadAsset<SoundConfig>("Game") = {};
        if (debug) Script("expect object Done within 5\ntap Done", "start").Run(game.engine);
        Script("expect scene Main within 5\nopen Thick\nwait 0.5", "start").Run(game.engine);
        if (debug) Script("tap SelectRandom\nwait 0.3", "start").Run(game.engine);
        auto& level = *Runtime::OnBattle().LevelController;
        level.Player()->hp.SyncValue(1e9f);
        for (auto* enemy : level.GetEnemies(BattleSide::Enemy())) enemy->hp.SyncValue(1e9f);
        shooter = level.GetEnemies(BattleSide::Enemy())[1]->Owner().Find<IAbilityEnemy>();
        Shoot();
        for (int i = 0; i < 300; ++i) Frame();
    }
    void Frame() { game.engine.Frame(1 / 60.f); }
    /// Counts the enemies that have a running behaviour tree.
    std::size_t ActiveEnemies() const {
        auto enemies = Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy());
        return std::size_t(std::ranges::count_if(enemies, [](auto* enemy) {
            return !enemy->isDie && enemy->Owner().template Find<BehaviourTree>()->IsRunning();
        }));
    }
    const std::vector<Bullet>& Bullets() { return Runtime::OnBattle().BulletWorld->Bullets(); }

    int RunQueries() const { return ::RunQueries(shooter->CollisionMask()); }

private:
    StartOptions Options(bool hazards, bool debug) const {
        static constexpr const char* kinds[] = {"Biter", "Marksman", "Ram", "Drifter", "Bouncer", "Lobber"};
        std::string map =
            "- template: Battle\n- name: '[Root]'\n  MapInfo: {worldObjects: Forest}\n  children:\n"
            "  - name: '[Section 0] - thick'\n    template: Section\n    children:\n";
        for (int i = 0; i < 8; ++i)
            map += fmt::format("    - {{template: Crate, at: [{}, 0, {}]}}\n", i % 2 * 4 - 2, i * 2 - 6);
        for (int i = 0; i < enemyCount; ++i)
            map += fmt::format("    - {{at: [{}, 0, {}], MapItemEnemy: {{data: {}}}}}\n", i % 8 - 3.5, i / 8 * 2 - 5,
                               kinds[i % 6]);
        for (int i = 0; hazards && i < 3; ++i)
            map += fmt::format(
                "    - {{template: Lazer, at: [0, 0, {}], Lazer: {{count: 4, timeDisabled: 0, timeActive: 9999}}}}\n",
                i * 4 - 3);
        if (hazards)
            map +=
                "    SectionPlan: {rows: [S---..---S, ^!^!^!^!^!, T*T*T*T*T*, S---..---S, ^!^!^!^!^!, T*T.......]}\n";
        device.Write("Thick.Scene.yaml", map);
        auto options = device.Options();
        options.engine.content.push_back(device.path);
        options.debug = debug;
        return options;
    }

    void Shoot() {
        auto shots = std::make_shared<AbilityNextGen>(*LoadAsset<AbilityNextGen>("AimedShot"));
        auto& bullet = shots->bullet;
        bullet.lifeTime = 1e6;
        bullet.speed = 8;
        bullet.bounceFromObstacles = true;
        bullet.bounceFromObstaclesCount = 1 << 30;
        bullet.collisionFx = nullptr;
        bullet.disableDestroyAfterCollision = true;
        bullet.emissions.clear();
        for (int i = 0; i < shotCount; ++i)
            bullet.emissions.push_back({.rotation = {0, Engine::Random().Range(0.f, 360.f), 0}});
        shots->Execute(AbilityContext(), Runtime::AbilityEnvironment(), *shooter);
    }

    PlayersDevice device;
    Game game;
    IAbilityEnemy* shooter = nullptr;
};

/// The crowded battle with sound and drops. Each second an enemy dies, drops coins and a receipt, and is replaced. Each
/// death also sends a report to analytics, which the game does far less often.
class FullBattle : public Battle {
public:
    explicit FullBattle(bool hazards = false) : Battle(true, hazards), mixer(Engine::Sounds().OpenWithoutDevice()) {
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) toReplace.emplace_back(enemy);
    }
    void Step() {
        if (++frames % 60 == 0) ReplaceOne();
        Frame();
    }
    /// Mixes the sound of one frame. In the game, another thread does this.
    void Mix() { mixer.Mix(samples.data(), int(samples.size() / 2)); }

    /// Reports how many enemies, shots and drops there were, to show that the battle was as full as intended.
    void Count(benchmark::State& state) {
        state.counters["enemies"] = double(ActiveEnemies());
        state.counters["shots"] = double(Bullets().size());
        state.counters["drops"] = double(CurrentMap().GetDrop().size());
        state.counters["coin bursts"] = double(Engine::Scenes().FindFirst<CoinFXManager>()->Bursts().size());
        state.counters["impacts heard"] = Engine::Sounds().TimesPosted("TheirImpact");
    }

private:
    void ReplaceOne() {
        auto& fallen = *toReplace.back();
        toReplace.pop_back();
        const glm::vec3 place = Flat(fallen.Owner().Position());
        auto& section = CurrentMap().GetCurrentSectionData()->meta;
        auto& next = GameObjectsFactory::EnemyInstantiate(*LoadAsset<EnemyDesignerData>(fallen.BaseName),
                                                          section.enemyLevel, section.enemyProgression, place);
        next.hp.SyncValue(1e9f);
        Runtime::AbilityEnvironment().EnemySpawn(next, false);
        fallen.Die();
        Engine::Scenes().FindFirst<DropController>()->DropGearReceipt(GearType{}, 1, place, false);
        GameServices::Instance().statModule->ReportLevelStart(1, 1, "key", 10, false);
    }

    Mixer& mixer;
    std::vector<float> samples = std::vector<float>(2 * Synthesizer::rate / 60);
    std::vector<Ref<Combat>> toReplace;
    int frames = 0;
};

double MicrosecondsOf(const std::function<void()>& work) {
    return 1000 * MillisecondsOf(work);
}

double Median(std::vector<double> all) {
    return Percentile(50, std::move(all));
}

double Mean(const std::vector<double>& all) {
    return std::reduce(all.begin(), all.end()) / double(all.size());
}

/// Times a frame of the battle and, in turn, its queries alone, so that a slow device slows both alike. Reports means,
/// since a median would miss the frames in which an enemy dies.
void StepOfABattle(benchmark::State& state) {
    const bool hazards = state.range(0);
    FullBattle battle(hazards);
    std::vector<double> steps, queries;
    int met = 0;
    for (auto _ : state) {
        steps.push_back(MicrosecondsOf([&] { battle.Step(); }));
        queries.push_back(MicrosecondsOf([&] { met += battle.RunQueries(); }));
        battle.Mix();
    }
    benchmark::DoNotOptimize(met);
    battle.Count(state);
    state.counters["step, us"] = Mean(steps);
    state.counters["queries, us"] = Mean(queries);
    state.SetLabel(hazards
                       ? fmt::format("a step takes {:.0f} us (goal: 1200)", Mean(steps))
                       : fmt::format("a step takes {:.2f} times its queries (goal: 1.3)", Mean(steps) / Mean(queries)));
}
BENCHMARK(StepOfABattle)->ArgName("hazards")->Arg(0)->Arg(1)->Iterations(2000)->Unit(benchmark::kMicrosecond);

/// Moves the hero through all sections of the last world. Goal: no frame takes more than 8 ms, not counting drawing.
void EnteringSections(benchmark::State& state) {
    PlayersDevice device;
    Game game(device.Options());
    Script("expect scene Main within 5\nopen world_4\nwait 1", "start").Run(game.engine);
    CurrentMap().Player()->hp.SyncValue(1e9f);
    double longest = 0;
    for (auto _ : state) {
        longest = std::max(longest, MicrosecondsOf([&] {
                               CurrentMap().Player()->Owner().SetPosition(
                                   CurrentMap().GetNextSectionData()->bounds.centre - glm::vec3(0, 0, 8));
                               CurrentMap().GetCurrentSectionData()->sectionWall->DoAfterWalkThroughWalls();
                               game.engine.Frame(1 / 60.f);
                           }));
        for (int i = 0; i < 40; ++i) longest = std::max(longest, MicrosecondsOf([&] { game.engine.Frame(1 / 60.f); }));
    }
    state.counters["longest frame, us"] = longest;
}
BENCHMARK(EnteringSections)->Iterations(9)->Unit(benchmark::kMillisecond);

/// Draws the first section of a world that has a pool, alternately with and without its sides and water. Goal: these
/// take at most 500 us.
void SidesAndWaterAreDrawn(benchmark::State& state) {
    PlayersDevice device;
    Game game(device.Options());
    Script("expect scene Main within 5\nopen world_3\nwait 1", "start").Run(game.engine);
    std::vector<double> with, without;
    auto draw = [](bool shown) {
        for (auto* view : CurrentMap().GetCurrentSectionData()->sectionRoot->Root().FindAllInChildren<ArenaDrawer>())
            if (dynamic_cast<MeshView*>(view) || dynamic_cast<WaterView*>(view)) view->SetEnabled(shown);
        return MicrosecondsOf([] { Engine::Screen().DrawFrame(); });
    };
    for (auto _ : state) {
        with.push_back(draw(true));
        without.push_back(draw(false));
    }
    state.counters["picture, us"] = Median(with);
    state.counters["more, us"] = Median(with) - Median(without);
}
BENCHMARK(SidesAndWaterAreDrawn)->Iterations(200)->Unit(benchmark::kMillisecond);

/// Runs the battle without sounds (0) and with all sounds (1). Goals: the sounds take at most 150 us a frame, and the
/// mixed samples stay below 1.
void BattleIsHeard(benchmark::State& state) {
    Battle battle(state.range(0));
    auto& mixer = Engine::Sounds().OpenWithoutDevice();
    std::vector<double> steps, mixes;
    std::vector<float> samples(2 * Synthesizer::rate / 60);
    float peak = 0;
    for (auto _ : state) {
        steps.push_back(MicrosecondsOf([&] { battle.Frame(); }));
        mixes.push_back(MicrosecondsOf([&] { mixer.Mix(samples.data(), int(samples.size() / 2)); }));
        for (float sample : samples) peak = std::max(peak, std::abs(sample));
    }
    state.counters["step, us"] = Median(steps);
    state.counters["mix, us"] = Median(mixes);
    state.counters["peak"] = peak;
    state.counters["impacts"] = Engine::Sounds().TimesPosted("TheirImpact");
}
BENCHMARK(BattleIsHeard)->Arg(0)->Arg(1)->Iterations(1500)->Unit(benchmark::kMicrosecond);

/// Runs the battle for a player (0), and for a tester whose debug panel is closed (1). Goal: the tester's frames take
/// at most 5 percent longer.
void BattleUnderTheDebugPanel(benchmark::State& state) {
    Battle battle(true, false, state.range(0));
    std::vector<double> steps;
    for (auto _ : state) steps.push_back(MicrosecondsOf([&] { battle.Frame(); }));
    state.counters["step, us"] = Median(steps);
}
BENCHMARK(BattleUnderTheDebugPanel)->Arg(0)->Arg(1)->Iterations(1500)->Unit(benchmark::kMicrosecond);

/// Times the step, sound and drawing of each frame on one core. Other programs can still slow down single frames. As
/// the battle is the same in each run, the fastest run of a frame shows how long the frame itself takes.
void BattleIsDrawn(benchmark::State& state) {
    constexpr std::size_t frameCount = 1000;
    std::vector<double> all, best(frameCount, 1e9), shots;
    auto draw = [] { return MicrosecondsOf([] { Engine::Screen().DrawFrame(); }); };
    for (auto _ : state) {
        FullBattle battle;
        for (double& least : best) {
            double step = MicrosecondsOf([&] { battle.Step(), battle.Mix(); });
            least = std::min(least, all.emplace_back(step + draw()));
        }
        battle.Count(state);
        auto drawWithShots = [&](bool shown) {
            for (auto& bullet : battle.Bullets()) bullet.model->SetActive(shown);
            return draw();
        };
        for (int i = 0; i < 50; ++i) shots.push_back(drawWithShots(true) - drawWithShots(false));
    }
    state.counters["frame, us"] = Median(all);
    state.SetLabel(fmt::format(
        "99 of 100 frames take {:.1f} ms as they ran, {:.1f} ms at their best (goal: 6); the shots {:.1f} ms (goal: 2)",
        Percentile(99, all) / 1e3, Percentile(99, best) / 1e3, Median(shots) / 1e3));
}
BENCHMARK(BattleIsDrawn)->Iterations(5)->Unit(benchmark::kSecond);

/// The fullest fight that a player can meet: sixteen enemies of all kinds, a hero with six abilities for his shots, and
/// all damage numbers. The health of all fighters is refilled each frame, so that the fight stays as full as it began.
class CrowdedFight {
public:
    CrowdedFight() : game(Options()) {
        Script("expect scene Main within 5\nopen Crowd\nwait 1.5", "start").Run(game.engine);
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) enemy->hp.SyncValue(500);
        for (const char* power : {"TwinShot", "Spread", "Ember", "Frost", "Pierce", "BlastTips"})
            CurrentMap().Player()->Attack()->PickupAbility(LoadAsset<AbilityNextGen>(power));
        for (int i = 0; i < 120; ++i) Step();
    }
    void Step() {
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) enemy->hp.SetValue(enemy->hp.InitialValue);
        CurrentMap().Player()->hp.SetValue(CurrentMap().Player()->hp.InitialValue);
        game.engine.Frame(1 / 60.f);
    }
    static unsigned Layers() { return CurrentMap().Player()->Owner().Find<IAbilityEnemy>()->CollisionMask(); }

private:
    StartOptions Options() const {
        std::string map =
            "- template: Battle\n- name: '[Root]'\n  MapInfo: {worldObjects: Cemetery}\n  children:\n"
            "  - name: '[Section 0] - crowd'\n    template: Section\n    children:\n";
        for (int i = 0; i < 16; ++i)
            map += fmt::format("    - {{at: [{}, 0, {}], MapItemEnemy: {{data: {}, level: 60}}}}\n", i % 4 * 2.4 - 3.6,
                               i / 4 * 2.2 - 0.5,
                               std::array{"Biter", "Marksman", "Ram", "Drifter", "Bouncer", "Lobber"}[i % 6]);
        device.Write("Crowd.Scene.yaml", map);
        auto options = device.Options();
        options.engine.content.push_back(device.path);
        return options;
    }

    PlayersDevice device;
    Game game;
};

/// Goal: 99 of 100 frames take at most 8 ms, including drawing. There is no goal for the ratio of a step to its
/// queries, as in StepOfABattle: with so few enemies, queries are only a small part of a step.
void CrowdIsFought(benchmark::State& state) {
    std::vector<double> all, best(1000, 1e9), steps, queries, shots, numbers;
    int met = 0;
    for (auto _ : state) {
        CrowdedFight fight;
        for (double& least : best) {
            steps.push_back(MicrosecondsOf([&] { fight.Step(); }));
            double picture = MicrosecondsOf([] { Engine::Screen().DrawFrame(); });
            least = std::min(least, all.emplace_back(steps.back() + picture));
            queries.push_back(MicrosecondsOf([&] { met += RunQueries(fight.Layers()); }));
            shots.push_back(double(Runtime::OnBattle().BulletWorld->Bullets().size()));
            numbers.push_back(double(Engine::Scenes().FindFirst<HitPopupText>()->Labels().size()));
        }
        state.counters["enemies"] = double(CurrentMap().GetEnemies(BattleSide::Enemy()).size());
    }
    benchmark::DoNotOptimize(met);
    state.counters["shots"] = Mean(shots);
    state.counters["numbers"] = Mean(numbers);
    state.counters["step, us"] = Mean(steps);
    state.counters["queries, us"] = Mean(queries);
    state.counters["frame, us"] = Median(all);
    state.SetLabel(fmt::format(
        "99 of 100 frames take {:.1f} ms as they ran, {:.1f} ms at their best (goal: 8); a step {:.2f} ms, "
        "{:.1f} times its queries",
        Percentile(99, all) / 1e3, Percentile(99, best) / 1e3, Mean(steps) / 1e3, Mean(steps) / Mean(queries)));
}
BENCHMARK(CrowdIsFought)->Iterations(3)->Unit(benchmark::kSecond);

/// A hero with every ability that lasts, among thirty enemies who never die. Goals: the median step takes at most 1500
/// us, and 99 of 100 frames take at most 16 ms, including drawing.
void HeroWithEveryAbility(benchmark::State& state) {
    PlayersDevice device;
    std::string map =
        "- template: Battle\n- name: '[Root]'\n  MapInfo: {worldObjects: Forest}\n  children:\n"
        "  - name: '[Section 0] - crowd'\n    template: Section\n    children:\n";
    for (int i = 0; i < 30; ++i)
        map += fmt::format("    - {{at: [{}, 0, {}], MapItemEnemy: {{data: {}}}}}\n", i % 6 * 1.5 - 3.75, i / 6 * 2 - 2,
                           std::array{"Biter", "Marksman", "Ram", "Drifter", "Bouncer", "Lobber"}[i % 6]);
    device.Write("Crowd.Scene.yaml", map);
    auto options = device.Options();
    options.engine.content.push_back(device.path);
    Game game(options);
    Script("expect scene Main within 5\nopen Crowd\nwait 0.5", "start").Run(game.engine);

    auto& level = *Runtime::OnBattle().LevelController;
    level.Player()->hp.SyncValue(1e7f);
    for (auto* enemy : level.GetEnemies(BattleSide::Enemy())) enemy->hp.SyncValue(1e7f);
    auto& attack = *level.Player()->Attack();
    for (auto& ability : LoadAsset<GameObjects>("GameObjects")->runtimeAbilities)
        if (ability->dropRules.dontAlreadyHave) attack.PickupAbility(ability);
    game.engine.Frame(1 / 60.f);
    attack.deadShotPercent.SetValue(0);
    DrawnFrames(game.engine, 300);

    std::vector<double> steps, frames, shots;
    for (auto _ : state) {
        steps.push_back(MicrosecondsOf([&] { game.engine.Frame(1 / 60.f); }));
        frames.push_back(steps.back() + MicrosecondsOf([] { Engine::Screen().DrawFrame(); }));
        shots.push_back(double(Runtime::OnBattle().BulletWorld->Bullets().size()));
    }
    state.counters["shots"] = Median(shots);
    state.counters["step, us"] = Median(steps);
    state.counters["frame, us"] = Median(frames);
    state.counters["99 of 100, us"] = Percentile(99, frames);
}
BENCHMARK(HeroWithEveryAbility)->Iterations(1200)->Unit(benchmark::kMicrosecond);

}  // namespace
