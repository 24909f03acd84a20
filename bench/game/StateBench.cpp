#include <benchmark/benchmark.h>

#include "measure/Kills.h"
#include "online/KillWhileSyncing.h"
#include "settings/balance/DataReader.h"
#include "state/FarPlayer.h"
#include "state/KillWhileSaving.h"
#include "state/saving/PlayerStateFile.h"

// Goals for the state of a player far in the game: at most 3 ms to write its text and 5 ms to read it, so that saving
// causes no visible delay.

static void WriteState(benchmark::State& bench) {
    PlayerState state = FarPlayer();
    for (auto _ : bench) benchmark::DoNotOptimize(DataReader::Serialize(state));
    bench.counters["bytes"] = double(DataReader::Serialize(state).size());
}
BENCHMARK(WriteState)->Unit(benchmark::kMillisecond);

static void ReadState(benchmark::State& bench) {
    std::string text = DataReader::Serialize(FarPlayer());
    for (auto _ : bench) benchmark::DoNotOptimize(ReadPlayerState(text, "save"));
}
BENCHMARK(ReadState)->Unit(benchmark::kMillisecond);

static void KilledWhileSaving(benchmark::State& bench) {
    Kills::Run(bench, Kills::whileSaving, KillWhileSaving);
}
BENCHMARK(KilledWhileSaving)->Iterations(1)->Unit(benchmark::kSecond);

static void KilledWhileSyncing(benchmark::State& bench) {
    Kills::Run(bench, Kills::whileSyncing, KillWhileSyncing);
}
BENCHMARK(KilledWhileSyncing)->Iterations(1)->Unit(benchmark::kSecond);
