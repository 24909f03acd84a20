/*
 * Prints figures beside their goals and adds up the misses in a counter of the benchmark's state,
 * which must outlive this object.
 */
#pragma once

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <string_view>

/// Prints each figure of a benchmark beside its goal, and counts those that miss it.
class Goals {
public:
    explicit Goals(benchmark::State& state) : missed(state.counters["missed goals"]) {}

    void Tell(std::string_view what, std::string_view figure, std::string_view goal, bool isMet) {
        fmt::print("  {:<22}{:<56} goal: {}{}\n", what, figure, goal, isMet ? "" : " -- missed");
        missed.value += !isMet;
    }
    void Within(std::string_view what, double figure, double least, double most) {
        auto goal = least == most ? fmt::format("{}", least) : fmt::format("{} to {}", least, most);
        // Both bounds meet the goal. The unrounded figure is compared, so a printed 4 may still
        // miss "0 to 4".
        Tell(what, fmt::format("{:5.3g}", figure), goal, figure >= least && figure <= most);
    }

private:
    benchmark::Counter& missed;
};
