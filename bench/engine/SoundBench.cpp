#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <chrono>

#include "engine/Engine.h"
#include "engine/sound/SoundBook.h"
#include "support/PlayersDevice.h"

/// Renders every sound once, and prints the faulty ones: silent, far too loud, or a loop that clicks where its end
/// meets its beginning. Goals: no faulty sound; at most 500 ms for each tune, also when other threads are busy, since a
/// tune is rendered when it is first played.
static void EverySoundIsMade(benchmark::State& state) {
    PlayersDevice device;
    Engine engine(device.Options().engine);
    auto start = std::chrono::steady_clock::now();
    auto lap = [&start] {
        auto before = std::exchange(start, std::chrono::steady_clock::now());
        return std::chrono::duration<double, std::milli>(start - before).count();
    };
    SoundBook book;
    state.counters["reading, ms"] = lap();
    double slowest = 0;
    for (auto _ : state)
        for (auto& [name, sound] : book.All()) {
            if (!sound.HasSamples() || sound.original != &sound) continue;
            lap();
            auto samples = book.MakeSynthesizer().Render(sound);
            slowest = std::max(slowest, lap());
            double power = 0;
            float steepest = 0;
            for (std::size_t i = 0; i < samples.size(); ++i) {
                power += glm::dot(samples[i], samples[i]) / 2;
                if (i) steepest = std::max(steepest, glm::distance(samples[i], samples[i - 1]));
            }
            double level = 10 * std::log10(power / double(samples.size())) + 20 * std::log10(sound.volume);
            bool clicks = sound.loop && glm::distance(samples.front(), samples.back()) > steepest;
            bool isOdd = !(level > -55) || (sound.loop && level > -18) || clicks;
            if (isOdd || sound.loop)
                fmt::print("{:16} {:5.1f} dB {:5.1f} s{}\n", name, level, sound.length, isOdd ? "  odd" : "");
            state.counters["odd"] += isOdd;
            state.counters["sounds"] += 1;
        }
    state.counters["slowest, ms"] = slowest;
}
BENCHMARK(EverySoundIsMade)->Iterations(1)->Unit(benchmark::kMillisecond);
