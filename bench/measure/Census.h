#pragma once

#include <functional>
#include <map>
#include <string>

namespace benchmark {
class State;
}

/// Counts the objects, timers, routines and heap blocks of a game at one moment, to find leaks. A `Memory::Tracing`
/// must exist from before the start of the game.
struct Census {
    static Census Take();
    /// Reports what `moreRounds` further rounds have added to the memory after `earlyRounds`. `play` must play the
    /// given number of rounds, and wait until everything that they started has ended.
    static void Compare(benchmark::State&, int earlyRounds, int moreRounds, const std::function<void(int)>& play);
    /// Prints each count beside the earlier one, and the kinds of heap blocks whose number has grown.
    void Report(benchmark::State&, const Census& earlier) const;

    std::map<std::string, double> counts;
    std::map<std::string, int> pieces;
};
