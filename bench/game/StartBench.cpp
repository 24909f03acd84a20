#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "app/Game.h"
#include "engine/world/Scenes.h"
#include "measure/FrameTimes.h"
#include "measure/QuietLog.h"
#include "support/DevelopmentServer.h"
#include "support/LocalTimeServer.h"
#include "support/PlayersDevice.h"
#include "support/Saves.h"

/// Times how long it takes from the start of the game to the first picture of the menu, for a player far in the game,
/// at 60 frames a second: without a server (0), and signed in (1).
static void StartToMenu(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    QuietLog quiet;
    LocalTimeServer timeServer(TimeAnswer(3'900'000'000, 0));
    Folder served;
    DevelopmentServer development(served.path);
    for (auto _ : state) {
        PlayersDevice device;
        device.Write("preferences/PlayerState", SaveOf("far"));
        auto options = device.Options();
        options.engine.settle = false;
        options.timeServer = timeServer.address;
        if (state.range(0)) options.server = development.server.Address();
        auto started = Clock::now(), next = started;
        Game game(options);
        while (Engine::Scenes().Active()->Name() != "Main") {
            std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
            DrawnFrame(game.engine);
        }
        DrawnFrame(game.engine);
        state.SetIterationTime(std::chrono::duration<double>(Clock::now() - started).count());
    }
    state.SetLabel(state.range(0) ? "goal: 500 ms" : "goal: 400 ms");
}
BENCHMARK(StartToMenu)->Arg(0)->Arg(1)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
