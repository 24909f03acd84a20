#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/script/Script.h"
#include "measure/FrameTimes.h"
#include "measure/QuietLog.h"
#include "support/PlayersDevice.h"
#include "support/Roads.h"

/// Plays a whole run on the squad road with the largest squads. Goal: at most 8 ms in 99 of 100 frames.
static void SquadRoadFights(benchmark::State& state) {
    QuietLog quiet;
    PlayersDevice device;
    Game game(device.Options());
    Script("expect scene Main within 5\nopen Forest_4", "the way to the road").Run(game.engine);
    std::vector<double> frames;
    for (auto _ : state) {
        DrawnFrames(game.engine, 60);
        for (auto& node : RoadSolver().win) {
            NodeCalled(node).HandleClick();
            while (IsSquadBusy()) frames.push_back(DrawnFrame(game.engine));
        }
    }
    ReportFrames(state, frames);
}
BENCHMARK(SquadRoadFights)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Goal: at most 200 ms from the end of loading to the first picture of the squad road.
static void SquadRoadOpens(benchmark::State& state) {
    QuietLog quiet;
    PlayersDevice device;
    auto options = device.Options();
    options.link = "stickman";
    Game game(options);
    Script("expect scene Main within 5\nopen world_1", "the way to the battle").Run(game.engine);
    bool isLoaded = false;
    Disposables listening;
    listening += Runtime::EventService().Game.Loading.Subscribe([&](bool isLoading, auto) { isLoaded = !isLoading; });
    while (!isLoaded) DrawnFrame(game.engine);
    double milliseconds = 0;
    for (auto _ : state)
        while (!Engine::Scenes().Find("Forest_1")) milliseconds += DrawnFrame(game.engine);
    state.counters["ms"] = milliseconds;
}
BENCHMARK(SquadRoadOpens)->Iterations(1)->Unit(benchmark::kMillisecond);
