#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "app/Game.h"
#include "debug/panel/BattleDebugController.h"
#include "debug/panel/DebugView.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "measure/CpuTime.h"
#include "measure/FrameTimes.h"
#include "measure/QuietLog.h"
#include "support/PlayersDevice.h"

namespace {

/// A tester's game in its menu. The debug panel is closed, and its selected page is the log.
struct TestersGame {
    TestersGame() : game(Options()) {
        Script(
            "expect object Done within 5\ntap Done\nexpect scene Main within 5\nwait 1\n"
            "tap DebugHandle\nwait 0.4\ntap LogTab\ntap DebugHandle\nwait 0.4",
            "start")
            .Run(game.engine);
        Engine::Screen().DrawFrame();
    }

    StartOptions Options() const {
        auto options = device.Options();
        options.debug = true;
        return options;
    }

    QuietLog quiet;
    PlayersDevice device;
    Game game;
};

}  // namespace

/// Goal: at most 20 us to log a line.
static void LogLineUnderTheDebugPanel(benchmark::State& state) {
    TestersGame tester;
    for (auto _ : state) Log::Info("Section 2 \"Mire\": 14 s, 5 of 5 enemies, health 551 (lost 40, healed 0)");
}
BENCHMARK(LogLineUnderTheDebugPanel)->Iterations(100'000)->Unit(benchmark::kMicrosecond);

/// Opens the debug panel with 150 new log entries. Goal: no frame takes more than 50 ms until the panel is open.
static void DebugPanelOpensOnItsLog(benchmark::State& state) {
    TestersGame tester;
    auto& panel = *DebugView::instance->Find<BattleDebugController>();
    double slowest = 0;
    for (int line = 0; auto _ : state) {
        for (int i = 0; i < 150; ++i, ++line)
            Log::Info(fmt::format("Section {} \"Mire\": 14 s, 5 of 5 enemies, health {} (lost 40)", line, line * 7));
        double opening = MillisecondsOf([&] {
            panel.ToggleShow();
            DrawnFrame(tester.game.engine);
        });
        slowest = std::max({slowest, opening, DrawnFrames(tester.game.engine, 19)});
        panel.ToggleShow();
        for (int frame = 0; frame < 20; ++frame) tester.game.engine.Frame(1 / 60.f);
    }
    state.counters["slowest frame, ms"] = slowest;
}
BENCHMARK(DebugPanelOpensOnItsLog)->Iterations(5)->Unit(benchmark::kMillisecond);
