/*
 * Describes one reward as plain data, which StageRewardBalanceData holds in lists. A reward can
 * combine several kinds at once: counts that are 0 when unused, and optional parts for scrolls,
 * gears and a loot box.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "settings/schema/GearType.h"

struct ScrollPointerBalanceData {
    GearType scrollsType = GearType::Hat;
    int scrollsCount = 0;
    FIELDS(ScrollPointerBalanceData, scrollsType, scrollsCount)
};

struct GearPointerBalanceData {
    std::string id;
    GearQuality gearQuality = GearQuality::Common;
    FIELDS(GearPointerBalanceData, id, gearQuality)
};

struct LootBoxesPointerBalanceData {
    std::string id;
    // The number to show is kept apart from the number of boxes, so the two can differ.
    int displayedCount = 0, count = 0;
    bool isDynamic = false;
    FIELDS(LootBoxesPointerBalanceData, id, displayedCount, count, isDynamic)
};

/// One reward, in the form that the balance and saved games have in common.
struct RewardElementBalanceData {
    // An absent quality is different from Common, which is a value of its own.
    std::optional<GearQuality> quality;
    float weight = 1;
    int softCount = 0, hardCount = 0, energyCount = 0, piecesCount = 0, keysCount = 0;
    std::string piecesTarget;  ///< the hero to whom the parts in `piecesCount` belong
    std::optional<ScrollPointerBalanceData> scrolls;
    // Absent and empty are two states here, so test the optional before going through the list.
    std::optional<std::vector<GearPointerBalanceData>> gears;
    std::optional<LootBoxesPointerBalanceData> lootbox;
    std::string ability;
    FIELDS(RewardElementBalanceData, quality, weight, softCount, hardCount, energyCount, piecesCount, keysCount,
           piecesTarget, scrolls, gears, lootbox, ability)
};
