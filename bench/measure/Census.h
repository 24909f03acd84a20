#pragma once

#include <functional>
#include <map>
#include <string>

namespace benchmark {
class State;
}

/// All that lives in a game at one moment. The game must have been started during a `Memory::Tracing`.
struct Census {
    static Census Take();
    /// Reports what the further rounds add to what lives after the early ones. `play` makes so many, and lets what
    /// they have started come to its end.
    static void Compare(benchmark::State&, int earlyRounds, int moreRounds, const std::function<void(int)>& play);
    /// Each count beside the earlier one, and the kinds of the heap's pieces of which there are more now.
    void Report(benchmark::State&, const Census& earlier) const;

    std::map<std::string, double> counts;
    std::map<std::string, int> pieces;
};
