/*
 * Measures a road with squads: the frames while a squad is busy during a whole run, and the work
 * from the end of a battle's loading until the road's scene exists. Both benchmarks advance the
 * game through DrawnFrame, which runs one step of 1/60 s, draws it and returns the processor time
 * of both.
 */
#include <benchmark/benchmark.h>

#include "CpuTime.h"
#include "app/Game.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "support/PlayersDevice.h"
#include "support/Roads.h"

static double DrawnFrame(Game& game) {
    double start = CpuMilliseconds();
    game.engine.Frame(1 / 60.f);
    Engine::Screen().DrawFrame();
    return CpuMilliseconds() - start;
}

/// Goal: at most 8 ms in 99 of 100 frames. A whole run on the road with the largest squads.
static void SquadRoadFights(benchmark::State& state) {
    Log::SetListener([](LogLevel, std::string_view) {});
    PlayersDevice device;
    Game game(device.Options());
    Script("expect scene Main within 5\nopen Forest_4", "the way to the road").Run(game.engine);
    std::vector<double> frames;
    for (auto _ : state) {
        // One second of game time whose frames are dropped, so that the road's opening doesn't
        // count.
        for (int i = 0; i < 60; ++i) DrawnFrame(game);
        // Each click is played out before the next: the inner loop ends when no squad is busy.
        for (auto& node : RoadSolver().win) {
            NodeCalled(node).HandleClick();
            while (IsSquadBusy()) frames.push_back(DrawnFrame(game));
        }
    }
    std::ranges::sort(frames);
    state.counters["median_ms"] = frames[frames.size() / 2];
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
    Log::SetListener({});
}
BENCHMARK(SquadRoadFights)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Goal: at most 200 ms, from the end of a battle's loading to the first picture of the road.
static void SquadRoadOpens(benchmark::State& state) {
    Log::SetListener([](LogLevel, std::string_view) {});
    PlayersDevice device;
    auto options = device.Options();
    options.link = "stickman";
    Game game(options);
    Script("expect scene Main within 5\nopen world_1", "the way to the battle").Run(game.engine);
    bool isLoaded = false;
    Disposables listening;
    // Writes to `isLoaded` by reference, so `listening` is declared after it and ends before it.
    listening += Runtime::EventService().Game.Loading.Subscribe([&](bool isLoading, auto) { isLoaded = !isLoading; });
    while (!isLoaded) DrawnFrame(game);
    double milliseconds = 0;
    for (auto _ : state)
        while (!Engine::Scenes().Find("Forest_1")) milliseconds += DrawnFrame(game);
    state.counters["ms"] = milliseconds;
    Log::SetListener({});
}
BENCHMARK(SquadRoadOpens)->Iterations(1)->Unit(benchmark::kMillisecond);
