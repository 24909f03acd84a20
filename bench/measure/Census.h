#pragma once

#include <functional>
#include <map>
#include <string>

namespace benchmark {
class State;
}

/// Counts all that is in a game's memory at one moment, to find leaks. The game must have been started during a
/// `Memory::Tracing`.
struct Census {
    static Census Take();
    /// Reports what is there after `moreRounds` and wasn't after `earlyRounds`. `play` plays so many rounds, and waits
    /// until all that they have started is over.
    static void Compare(benchmark::State&, int earlyRounds, int moreRounds, const std::function<void(int)>& play);
    /// Reports each count beside the earlier one, and the kinds of heap blocks of which there are more now.
    void Report(benchmark::State&, const Census& earlier) const;

    std::map<std::string, double> counts;
    std::map<std::string, int> pieces;
};
