/*
 * Measures what opening a reward chest costs: the processor time to its first frame, the time of
 * the frames while its slides are shown, and what still lives after many openings. A Collector
 * brings the game to the menu, Open shows the reward scene, and taps go on until that scene is
 * gone. Where chests are opened repeatedly, Prepare then sets gear and keys again for the next
 * one. The last benchmark hands its work to Kills::Run.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "Census.h"
#include "Kills.h"
#include "Memory.h"
#include "app/Game.h"
#include "core/Runtime.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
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
    PlayersDevice device;
    // Built from the device's options, so `device` has to be declared first; the game is also
    // destroyed before it.
    Game game{device.Options()};
    EquipData::Items gear;

    Collector() {
        Play("expect scene Main within 5\nwait 1");
        auto& kinds = GameSettings::GearsBase();
        // The kinds take turns: with 40 kinds, piece 40 is of kind 0 again.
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
    void Step() {
        game.engine.Frame(1 / 60.f);
        Engine::Screen().DrawFrame();
    }
};

/// Of the processor: neither the disk nor a busy machine counts.
double ProcessorMilliseconds() {
    return double(std::clock()) * 1000 / CLOCKS_PER_SEC;
}

}  // namespace

/// Goal: at most 50 ms, also the first time.
static void ChestToItsFirstFrame(benchmark::State& state) {
    Collector player;
    std::vector<double> times;
    for (auto _ : state) {
        double start = ProcessorMilliseconds();
        player.Open();
        player.Step();
        times.push_back(ProcessorMilliseconds() - start);
        // Google Benchmark wants seconds: 40 ms are passed as 0.04. Tapping through and preparing
        // come later and stay out of the time.
        state.SetIterationTime(times.back() / 1000);
        player.TapThrough();
        player.Prepare();
    }
    state.counters["first_ms"] = times.front();
}
BENCHMARK(ChestToItsFirstFrame)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Goal: at most 12 ms in 99 of 100 frames. Each slide is looked at for 2.7 seconds.
static void ChestRevealed(benchmark::State& state) {
    Collector player;
    std::vector<double> frames;
    // One chest, slide by slide: 160 frames of 1/60 s make the 2.7 seconds, and the tap after them
    // isn't measured.
    for (auto _ : state)
        for (player.Open(); player.IsShown(); player.Play("tap ResourceReward/Next"))
            for (int i = 0; i < 160; ++i) {
                double start = ProcessorMilliseconds();
                player.Step();
                frames.push_back(ProcessorMilliseconds() - start);
            }
    std::ranges::sort(frames);
    state.counters["median_ms"] = frames[frames.size() / 2];
    // Of 480 sorted frames this takes index 475, so at most four are slower.
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
}
BENCHMARK(ChestRevealed)->Iterations(1)->Unit(benchmark::kSecond);

/// Goal: as much lives after 100 as after 10.
static void HundredChests(benchmark::State& state) {
    Memory::Tracing tracing;
    Collector player;
    auto livingAfter = [&](int openings) {
        for (int i = 0; i < openings; ++i) {
            player.Open();
            player.Play("wait 0.1");
            player.TapThrough();
            player.Prepare();
        }
        player.Play("wait 3");
        return Census::Take();
    };
    for (auto _ : state) {
        // The second call opens 90 more on top of these ten, so the report compares 100 openings
        // with 10.
        auto early = livingAfter(10);
        livingAfter(90).Report(state, early);
    }
}
BENCHMARK(HundredChests)->Iterations(1)->Unit(benchmark::kSecond);

static void KilledWhileGranting(benchmark::State& state) {
    Kills::Run(state, Kills::whileGranting, KillWhileGranting);
}
BENCHMARK(KilledWhileGranting)->Iterations(1)->Unit(benchmark::kSecond);
