#pragma once

#include <array>

#include "minigame/road/RunData.h"

namespace RozizuzuZizizod {

/// Starts the squad road: loads a level beside the open scenes. Throws when that level can't be played.
struct Run {
    static constexpr std::array Scenes{"Forest_1", "Forest_2", "Forest_3", "Forest_4", "Desert_1",
                                       "Desert_2", "Desert_3", "Winter_1", "Winter_2", "Winter_3"};

    static RozizuzuZizizodRunResultData With(RozizuzuZizizodRunData);
    /// Loads the first level. `GameService::RunData` stays as it was in the last run.
    static RozizuzuZizizodRunResultData With() { return LoadScene({}); }

private:
    static RozizuzuZizizodRunResultData LoadScene(const RozizuzuZizizodRunData&);
};

}  // namespace RozizuzuZizizod
