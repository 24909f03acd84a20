#pragma once

#include <string>
#include <vector>

#include "engine/data/Forms.h"

namespace RozizuzuZizizod {

enum class BattleSide { Enemy, Player };
NAMES(BattleSide, Enemy, Player)

/// One figure of a squad.
struct SoliderViewData {
    std::string SkinName;  ///< if empty, the figure has the colours of its template
    std::string ViewName;  ///< the name of the figure's template; if empty, the default one
    FIELDS(SoliderViewData, SkinName, ViewName)
};

struct StickmanPartyData {
    int Count = 0;  ///< the squad's strength, which doesn't depend on the number of figures
    RozizuzuZizizod::BattleSide BattleSide = BattleSide::Enemy;
    std::vector<SoliderViewData> ViewData;
    bool IsBoss = false;
    FIELDS(StickmanPartyData, Count, BattleSide, ViewData, IsBoss)
};

/// The positions of a squad's figures around a node. Later figures are drawn over earlier ones.
struct PivotSchema {
    std::vector<glm::vec2> Schema;
    FIELDS(PivotSchema, Schema)
};

}  // namespace RozizuzuZizizod
