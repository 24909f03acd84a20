#pragma once

#include <string>
#include <vector>

#include "settings/schema/GearType.h"

/// One effect of a piece of gear: its value for each quality, and how it grows with the level.
struct EquipmentParameter {
    std::string name;
    float levelUpStep = 0;
    std::string common, great, rare, epic;
    FIELDS(EquipmentParameter, name, levelUpStep, common, great, rare, epic)
};

struct Equipment {
    std::string name;
    std::vector<EquipmentParameter> parameters;
    FIELDS(Equipment, name, parameters)
};

/// The price of the next level for a piece of gear, in coins and receipts.
struct EquipmentCost {
    int level = 0, softAmount = 0, specialAmount = 0;
    FIELDS(EquipmentCost, level, softAmount, specialAmount)
};

struct EquipmentLevelCap {
    GearQuality quality = GearQuality::Common;
    int maxLevel = 0;
    FIELDS(EquipmentLevelCap, quality, maxLevel)
};

/// How likely a piece of gear drops, compared with others.
struct GearWeight {
    std::string name;
    float weight = 0;
    FIELDS(GearWeight, name, weight)
};
