/*
 * Measures how long a chest takes to open and to show its content, and whether repeated openings
 * leave memory behind. The benchmarks that open chests share one fixture, which starts the game,
 * waits for the menu and hands out a large gear collection. They open the golden chest, then tap
 * until the reward scene is gone. Where openings repeat, gear and keys are reset after each, so
 * that every round starts from the same stock.
 */
#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "core/Runtime.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "measure/Census.h"
#include "measure/FrameTimes.h"
#include "measure/Kills.h"
#include "measure/Memory.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/KillWhileGranting.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "support/PlayersDevice.h"

namespace {

/// A player with 300 pieces of gear, in the menu.
struct Collector {
    // Must stay above the game, since members are initialised in this order and the game starts
    // with this device's options.
    PlayersDevice device;
    Game game{device.Options()};
    EquipData::Items gear;

    Collector() {
        Play("expect scene Main within 5\nwait 1");
        auto& kinds = GameSettings::GearsBase();
        // The index wraps around, so with 40 kinds, piece 40 is of kind 0 again. The list of kinds
        // must not be empty.
        for (std::size_t i = 0; i < 300; ++i) gear.push_back(GearHelper::GetGearModel(*kinds[i % kinds.size()], {}));
        Prepare();
        Step();
    }
    void Prepare() {
        Runtime::EquipData().SetEquipment(gear);
        Runtime::ResourceSettings().keys->SetValue(100);
    }
    void Open() { LootBoxOpener::Instance().Open(Runtime::UnconventionalResources().ByName("golden"), {}, {}); }
    static bool IsShown() { return Engine::Scenes().Find("ResourceReward"); }
    void TapThrough() {
        while (IsShown()) Play("tap ResourceReward/Next");
    }
    void Play(const char* script) { Script(script, "bench").Run(game.engine); }
    double Step() { return DrawnFrame(game.engine); }
};

}  // namespace

/// Goal: at most 50 ms from opening a chest to its first picture, also the first time.
static void ChestToItsFirstFrame(benchmark::State& state) {
    Collector player;
    std::vector<double> times;
    for (auto _ : state) {
        times.push_back(MillisecondsOf([&] { player.Open(), player.Step(); }));
        // The library expects seconds, so 50 ms is passed as 0.05. Tapping through and refilling
        // stay out of the time.
        state.SetIterationTime(times.back() / 1000);
        player.TapThrough();
        player.Prepare();
    }
    // The reported time is a mean of ten openings, which would hide a slow first one.
    state.counters["first_ms"] = times.front();
}
BENCHMARK(ChestToItsFirstFrame)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Shows each slide of the chest's content for 2.7 seconds. Goal: at most 12 ms in 99 of 100 frames.
static void ChestRevealed(benchmark::State& state) {
    Collector player;
    std::vector<double> frames;
    // Frames that run during the tap between two slides aren't recorded.
    for (auto _ : state)
        for (player.Open(); player.IsShown(); player.Play("tap ResourceReward/Next"))
            for (int i = 0; i < 160; ++i) frames.push_back(player.Step());
    ReportFrames(state, frames);
}
BENCHMARK(ChestRevealed)->Iterations(1)->Unit(benchmark::kSecond);

/// Goal: no more is in memory after 100 chests than after 10.
static void HundredChests(benchmark::State& state) {
    // Comes before the player, so that the blocks allocated while the game starts are remembered
    // too.
    Memory::Tracing tracing;
    Collector player;
    Census::Compare(state, 10, 90, [&](int openings) {
        for (int i = 0; i < openings; ++i) {
            player.Open();
            player.Play("wait 0.1");
            player.TapThrough();
            player.Prepare();
        }
        player.Play("wait 3");
    });
}
BENCHMARK(HundredChests)->Iterations(1)->Unit(benchmark::kSecond);

static void KilledWhileGranting(benchmark::State& state) {
    Kills::Run(state, Kills::whileGranting, KillWhileGranting);
}
BENCHMARK(KilledWhileGranting)->Iterations(1)->Unit(benchmark::kSecond);
