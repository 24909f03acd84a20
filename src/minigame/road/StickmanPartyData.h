#pragma once

#include <string>
#include <vector>

#include "engine/data/Forms.h"

namespace RozizuzuZizizod {

enum class BattleSide { Enemy, Player };
NAMES(BattleSide, Enemy, Player)

/// One figure of a squad.
struct SoliderViewData {
    std::string SkinName;  ///< empty: the template's own colours
    std::string ViewName;  ///< the template's name; empty: the default one
    FIELDS(SoliderViewData, SkinName, ViewName)
};

struct StickmanPartyData {
    int Count = 0;  ///< strength, however many figures are shown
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
