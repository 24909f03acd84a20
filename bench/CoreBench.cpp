/*
 * Counts how often the program asks for memory, by replacing the global operator new, and reads
 * that count around publishing to a channel with ten listeners.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "core/Channel.h"

static std::size_t allocations = 0;
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

/// Hits and steps are told many times a frame: that must not ask for memory.
static void PublishToTenListeners(benchmark::State& state) {
    Channel<int> channel;
    int sum = 0;
    for (int i = 0; i < 10; ++i) channel.Subscribe([&sum](int value) { sum += value; });
    // Read after the subscriptions, so that what they allocate isn't held against Publish.
    const std::size_t before = allocations;
    for (auto _ : state) channel.Publish(1);
    state.counters["allocations"] = double(allocations - before);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(PublishToTenListeners);
