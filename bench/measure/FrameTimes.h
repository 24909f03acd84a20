#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "measure/CpuTime.h"

/// Runs and draws a frame. Returns how many milliseconds this took.
inline double DrawnFrame(Engine& engine) {
    return MillisecondsOf([&] {
        engine.Frame(1 / 60.f);
        Engine::Screen().DrawFrame();
    });
}

/// Runs and draws `count` frames. Returns the milliseconds of the slowest.
inline double DrawnFrames(Engine& engine, int count) {
    double slowest = 0;
    while (count-- > 0) slowest = std::max(slowest, DrawnFrame(engine));
    return slowest;
}

/// The value that `percent` percent of all values don't exceed.
inline double Percentile(std::size_t percent, std::vector<double> all) {
    std::ranges::sort(all);
    return all.at(std::min(all.size() * percent / 100, all.size() - 1));
}

inline void ReportFrames(benchmark::State& state, const std::vector<double>& milliseconds) {
    state.counters["median_ms"] = Percentile(50, milliseconds);
    state.counters["p99_ms"] = Percentile(99, milliseconds);
    state.counters["worst_ms"] = Percentile(100, milliseconds);
}
