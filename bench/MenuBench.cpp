#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "app/Game.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "support/PlayersDevice.h"

/// Goal: at most 8 ms in 99 of 100 frames. The world tab at rest, in the campaign (0) and in hard mode (1).
static void WorldTabAtRest(benchmark::State& state) {
    Log::SetListener([](LogLevel, std::string_view) {});
    PlayersDevice device;
    if (state.range(0))
        device.Write("preferences/PlayerState",
                     R"({"onboardingData": {"isOnboardingPassed": true}, "hardMode": {"active": true}})");
    Game game(device.Options());
    Script("expect scene Main within 5\nwait 1", "the way to the menu").Run(game.engine);
    auto step = [&] {
        auto start = std::clock();  // of the processor, so that a busy machine counts less
        game.engine.Frame(1 / 60.f);
        Engine::Screen().DrawFrame();
        return 1e3 * double(std::clock() - start) / CLOCKS_PER_SEC;
    };
    for (int i = 0; i < 30; ++i) step();
    std::vector<double> frames;
    for (auto _ : state) frames.push_back(step());
    std::ranges::sort(frames);
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
    Log::SetListener({});
}
BENCHMARK(WorldTabAtRest)->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMillisecond);
