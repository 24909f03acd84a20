/*
 * Measures the way into a battle and what battles leave behind. Both benchmarks run a whole game
 * on a fresh device and silence the log meanwhile. PlayToFight keeps to the pace of a real screen,
 * because its loading is felt in real time, while HundredBattles has a script play the battles and
 * compares two counts of what is alive.
 */
#include <benchmark/benchmark.h>

#include <malloc.h>

#include <chrono>
#include <thread>

#include "Memory.h"
#include "app/Game.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/loading/LoadingListener.h"
#include "debug/PlainPlayer.h"
#include "engine/base/Log.h"
#include "engine/flow/Routine.h"
#include "engine/flow/Tween.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "engine/world/World.h"
#include "support/PlayersDevice.h"

using Clock = std::chrono::steady_clock;

static double SecondsSince(Clock::time_point start) {
    return std::chrono::duration<double>(Clock::now() - start).count();
}

/// From the tap on Play to the end of loading, at 60 frames a second. 1.05 s of it are waits that belong to the show.
static void PlayToFight(benchmark::State& state) {
    Log::SetListener([](LogLevel, std::string_view) {});
    double longest = 0;
    for (auto _ : state) {
        PlayersDevice device;
        Game game(device.Options());
        // Two seconds of game time for the menu to come up before Play is called.
        for (int i = 0; i < 120; ++i) game.engine.Frame(1 / 60.f);
        auto started = Clock::now(), next = started;
        Runtime::LevelSettingsProvider().Current().PlayWorld();
        // Both are needed: the battle can be there while the loading is still going on.
        while (!Runtime::InBattleNow() || LoadingListener::Instance->IsLoadingNow()) {
            // The next time is reckoned from the last one and not from now, so lost time is made
            // up: after a frame of 40 ms the following sleeps return at once until the pace is met
            // again.
            std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
            auto frame = Clock::now();
            game.engine.Frame(1 / 60.f);
            // The sleep isn't part of it, and the maximum is over all iterations.
            longest = std::max(longest, SecondsSince(frame));
        }
        // The time set by hand replaces the benchmark's own, which would include starting the game
        // and the two seconds in the menu.
        state.SetIterationTime(SecondsSince(started));
    }
    state.counters["longest frame, ms"] = longest * 1000;
    Log::SetListener({});
}
BENCHMARK(PlayToFight)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

/// What is left of a hundred battles, compared with ten. Goal: nothing, and at most 2 MB. A timer or a subscription
/// that stays behind is a piece of memory.
static void HundredBattles(benchmark::State& state) {
    Log::SetListener([](LogLevel, std::string_view) {});
    TeachScriptsToFight();
    PlayersDevice device;
    Game game(device.Options());
    Script("expect scene Main within 5", "start").Run(game.engine);
    // Starts and ends in the main scene, so that it can be run again and again.
    Script battle(
        "open EveryHazard\nwait 1\nfight 60\nexpect scene LevelSuccess within 9\nwait 4\n"
        "tap Anywhere\nexpect scene Main within 3\nwait 1",
        "battle");
    struct Left {
        double objects, routines, tweens, pieces, memory;
    };
    // The last figure is the number of bytes that malloc has given out and not got back.
    auto count = [] {
        return Left{double(Engine::World().ObjectCount()), double(Engine::Routines().Count()),
                    double(Engine::Tweens().Count()), double(Memory::living), double(mallinfo2().uordblks)};
    };
    Left ten{}, hundred{};
    for (auto _ : state) {
        for (int i = 0; i < 10; ++i) battle.Run(game.engine);
        // The first ten battles fill what is kept on purpose, such as loaded assets; the
        // differences below come from the ninety after them.
        ten = count();
        for (int i = 10; i < 100; ++i) battle.Run(game.engine);
        hundred = count();
    }
    state.counters["more objects"] = hundred.objects - ten.objects;
    state.counters["more routines"] = hundred.routines - ten.routines;
    state.counters["more tweens"] = hundred.tweens - ten.tweens;
    state.counters["pieces"] = hundred.pieces;
    state.counters["more pieces"] = hundred.pieces - ten.pieces;
    // Bytes to megabytes: 3,145,728 more bytes are 3.
    state.counters["more MB"] = (hundred.memory - ten.memory) / (1 << 20);
    Log::SetListener({});
}
BENCHMARK(HundredBattles)->Iterations(1)->Unit(benchmark::kSecond);
