#include <benchmark/benchmark.h>

#include "core/events/Channel.h"
#include "measure/Memory.h"

/// Goal: publishing an event allocates no memory, since hits and steps are published many times a frame.
static void PublishToTenListeners(benchmark::State& state) {
    Channel<int> channel;
    int sum = 0;
    for (int i = 0; i < 10; ++i) channel.Subscribe([&sum](int value) { sum += value; });
    const std::size_t before = Memory::allocated;
    for (auto _ : state) channel.Publish(1);
    state.counters["allocations"] = double(Memory::allocated - before);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(PublishToTenListeners);
