#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "Game.h"
#include "battle/level/LevelSettingsProvider.h"
#include "core/LoadingListener.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "engine/world/Scenes.h"
#include "support/Folder.h"

using Clock = std::chrono::steady_clock;

static double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

/// From the tap on Play to the end of loading, at 60 frames a second. 1.05 s of it are waits that belong to the show.
static void PlayToFight(benchmark::State& state) {
    Log::SetListener([](LogLevel, std::string_view) {});
    double longest = 0;
    for (auto _ : state) {
        Folder device;
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}})");
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest);
        options.engine.data = device.path;
        options.timeServer = "127.0.0.1:1";
        Game game(options);
        for (int i = 0; i < 120; ++i) game.engine.Frame(1 / 60.f);
        auto started = Clock::now(), next = started;
        Runtime::LevelSettingsProvider().Current().PlayWorld();
        while (!Runtime::InBattleNow() || LoadingListener::Instance->IsLoadingNow()) {
            std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
            auto frame = Clock::now();
            game.engine.Frame(1 / 60.f);
            longest = std::max(longest, SecondsSince(frame));
        }
        state.SetIterationTime(SecondsSince(started));
    }
    state.counters["longest frame, ms"] = longest * 1000;
    Log::SetListener({});
}
BENCHMARK(PlayToFight)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
