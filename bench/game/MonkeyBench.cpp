#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "support/MonkeyRun.h"

/// Plays at random with the script command `monkey`, seven minutes for each seed. Goal: no errors. To repeat one seed,
/// use --benchmark_filter=Monkey/17/.
static void Monkey(benchmark::State& state) {
    Log::SetListener([&](LogLevel, std::string_view text) {
        if (text.starts_with("The monkey")) state.SetLabel(std::string(text));
    });
    for (auto _ : state) try {
            LetMonkeyPlay(int(state.range(0)), 420);
        } catch (const std::exception& error) {
            state.SkipWithError(error.what());
        }
    Log::SetListener({});
}
BENCHMARK(Monkey)->DenseRange(1, 200)->Iterations(1)->Unit(benchmark::kSecond);
