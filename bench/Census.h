#pragma once

#include <map>
#include <string>

namespace benchmark {
class State;
}

/// All that lives in a game at one moment. The game must have been started during a `Memory::Tracing`.
struct Census {
    static Census Take();
    /// Each count beside the earlier one, and the kinds of the heap's pieces of which there are more now.
    void Report(benchmark::State&, const Census& earlier) const;

    std::map<std::string, double> counts;
    std::map<std::string, int> pieces;
};
