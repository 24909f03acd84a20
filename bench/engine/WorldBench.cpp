/*
 * Measures what a frame costs with many components or many sleeping routines, and what copying and
 * destroying objects costs. Each benchmark builds its own engine and fills it before the timed
 * loop, which then runs frames of 1/60 s.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/world/Object.h"

namespace {

struct Counter : Component {
    int steps = 0;
    std::string label = "counter";
    Ref<Object> target;
    void OnFrame() override { ++steps; }
    FIELDS(Counter, steps, label, target)
};

// A wait of 1000 s spans about 60,000 frames of 1/60 s, so nearly every measured frame finds all
// routines asleep. The loop starts another wait should one end.
Routine WaitForever() {
    while (true) co_await Seconds(1000);
}

}  // namespace

/// Goal: a frame takes at most 0.3 ms.
static void TenThousandObjectsWithTwoSteps(benchmark::State& state) {
    Engine engine({});
    for (int i = 0; i < 10'000; ++i) {
        auto& object = Object::Make("object");
        object.Add<Counter>();
        object.Add<Counter>();
    }
    for (auto _ : state) engine.Frame(1 / 60.f);
}
BENCHMARK(TenThousandObjectsWithTwoSteps)->Unit(benchmark::kMillisecond);

/// Goal: a frame takes at most 0.3 ms.
static void TenThousandWaitingRoutines(benchmark::State& state) {
    Engine engine({});
    auto& host = Object::Make("host").Add<Counter>();
    for (int i = 0; i < 10'000; ++i) host.Run(WaitForever());
    for (auto _ : state) engine.Frame(1 / 60.f);
}
BENCHMARK(TenThousandWaitingRoutines)->Unit(benchmark::kMillisecond);

/// Goal: at most 1.5 ms to create and destroy the thousand copies.
static void ThousandCopiesMadeAndDestroyed(benchmark::State& state) {
    Engine engine({});
    auto& source = Object::Make("source");
    // The source refers to itself, so there is an object reference in it when Copy() runs.
    source.Add<Counter>().target = &source;
    std::vector<Object*> copies;
    for (auto _ : state) {
        for (int i = 0; i < 1000; ++i) copies.push_back(&source.Copy());
        for (auto* copy : copies) copy->Destroy();
        copies.clear();
        // The frame is inside the timed loop, so work that the engine leaves until a frame is
        // counted, too. The pointers are dropped before it, as their objects have been destroyed.
        engine.Frame(1 / 60.f);
    }
}
BENCHMARK(ThousandCopiesMadeAndDestroyed)->Unit(benchmark::kMillisecond);
