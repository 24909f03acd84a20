#pragma once

#include <string>
#include <vector>

#include "engine/data/Forms.h"

namespace RozizuzuZizizod {

enum class BattleSide { Enemy, Player };
NAMES(BattleSide, Enemy, Player)

/// One figure of a squad.
struct SoliderViewData {
    std::string SkinName;  ///< empty: as its template has it
    std::string ViewName;  ///< its template; empty: the default one
    FIELDS(SoliderViewData, SkinName, ViewName)
};

struct StickmanPartyData {
    int Count = 0;  ///< its strength, however many figures are seen
    RozizuzuZizizod::BattleSide BattleSide = BattleSide::Enemy;
    std::vector<SoliderViewData> ViewData;
    bool IsBoss = false;
    FIELDS(StickmanPartyData, Count, BattleSide, ViewData, IsBoss)
};

/// Where the figures of a squad stand around a node. Later ones are drawn over earlier ones.
struct PivotSchema {
    std::vector<glm::vec2> Schema;
    FIELDS(PivotSchema, Schema)
};

}  // namespace RozizuzuZizizod
