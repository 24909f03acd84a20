#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "balance/Career.h"
#include "balance/PlainBattle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Time.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "measure/Census.h"
#include "measure/Kills.h"
#include "measure/Memory.h"
#include "meta/events/GameEventsModule.h"
#include "meta/events/KillInHeroRun.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/records/PlayerState.h"
#include "support/PlayersDevice.h"

namespace {

/// A player in the menu on a Sunday, who has parts of every hero.
struct Runner {
    PlayersDevice device;
    Game game;

    explicit Runner(const std::string& save, int seed = 1) : game(Options(save, seed)) {
        Play("expect scene Main within 5\nwait 0.5");
        for (auto& name : Runtime::GameSettings().characters())
            Runtime::ResourceSettings().MagicParts(name).SetValue(1);
    }
    StartOptions Options(const std::string& save, int seed) {
        device.Write("preferences/PlayerState", save);
        auto options = device.Options();
        options.engine.wallClock = 1'800'160'000'000;
        options.engine.seed = seed;
        return options;
    }
    void Play(const char* script) { Script(script, "bench").Run(game.engine); }
    void Pass(int hours) {
        Engine::Time().SetWallClock(Engine::Time().WallClock() + hours * 3'600'000ll);
        Play("wait 0.5");
    }

    /// Plays a week: re-rolls a hero, begins a hero run, is given all points of its reward track, and claims the
    /// rewards when the event is over.
    void Week() {
        Runtime::ResourceSettings().gems->SetValue(100);
        Runtime::EquipData().SetEquipment({});
        Play("tap HeroRun\nwait 0.5\ntap Hero1/Reroll\nwait 0.5\ntap Pay\nwait 0.5\ntap HeroRunEvent/Run");
        Play("expect scene herorun_1_1 within 3\nwait 1.5\ntap Pause\nwait 0.5\ntap Home\nwait 0.4\ntap Leave\nwait 3");
        GameServices::HeroRun().MyData().maxSection = 29;
        Pass(72);
        Play("tap HeroRun\nwait 0.5\ntap ClaimAll\nwait 1");
        while (Engine::Scenes().IsOpen("ResourceReward")) Play("tap 0.5,0.5\nwait 0.5");  // what a chest held
        Play("wait 4\ntap HeroRunEvent/Close\nwait 0.5");
        Pass(96);
    }
};

}  // namespace

/// Goal: no more is in memory after ten weeks than after two.
static void TenWeeksOfHeroRuns(benchmark::State& state) {
    Memory::Tracing tracing;
    Runner player(R"({"onboardingData": {"isOnboardingPassed": true}})");
    Census::Compare(state, 2, 8, [&](int weeks) {
        while (weeks-- > 0) player.Week();
        player.Play("wait 3");
    });
}
BENCHMARK(TenWeeksOfHeroRuns)->Iterations(1)->Unit(benchmark::kSecond);

static void KilledInAHeroRun(benchmark::State& state) {
    Kills::Run(state, Kills::inAHeroRun, KillInHeroRun);
}
BENCHMARK(KilledInAHeroRun)->Iterations(1)->Unit(benchmark::kSecond);

/// Plays one level of a hero run without revives, with the hero who won the world before (0) or this world (1). Goals:
/// the hero (0) gets about halfway through the second level, the hero (1) to the end of the third; no battle stalls.
static void HeroRunOfEachWorld(benchmark::State& state) {
    int world = int(state.range(0)), seed = 0;
    bool isWinner = state.range(1);
    auto save = Career::HeroFor(isWinner ? world : world - 1, 1);
    if (!save) return state.SkipWithError("the career has never won that world");
    for (auto _ : state) {
        Runner player(*save, ++seed);
        Runtime::PlayerState().level->current = world;
        Runtime::PlayerState().heroRunData = {};
        GameServices::HeroRun().ScheduleRefresh();
        GameServices::HeroRun().MyData().current = int(state.range(2));
        GameServices::HeroRun().GoBattle();
        PlainBattle::AwaitMap(player.game.engine);
        auto battle = PlainBattle::Fight(player.game.engine);
        state.counters["wins"] += battle.isWon;
        state.counters["stalls"] += battle.isStalled;
        state.counters["sections"] += double(battle.sections.size()) / double(state.max_iterations);
    }
}
BENCHMARK(HeroRunOfEachWorld)
    ->ArgNames({"world", "winner", "level"})
    ->ArgsProduct({{1, 2, 3}, {0, 1}, {0, 1, 2}})
    ->Iterations(4)
    ->Unit(benchmark::kSecond);
