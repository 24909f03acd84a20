#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "engine/script/Script.h"
#include "measure/FrameTimes.h"
#include "measure/QuietLog.h"
#include "support/PlayersDevice.h"

/// Draws the world tab without any input, in the campaign (0) and in hard mode (1). Goal: at most 8 ms in 99 of 100
/// frames.
static void WorldTabAtRest(benchmark::State& state) {
    QuietLog quiet;
    PlayersDevice device;
    if (state.range(0))
        device.Write("preferences/PlayerState",
                     R"({"onboardingData": {"isOnboardingPassed": true}, "hardMode": {"active": true}})");
    Game game(device.Options());
    Script("expect scene Main within 5\nwait 1", "the way to the menu").Run(game.engine);
    DrawnFrames(game.engine, 30);
    std::vector<double> frames;
    for (auto _ : state) frames.push_back(DrawnFrame(game.engine));
    ReportFrames(state, frames);
}
BENCHMARK(WorldTabAtRest)->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMillisecond);
