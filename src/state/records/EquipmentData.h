#pragma once

#include <string>
#include <vector>

#include "engine/data/Type.h"

/// One owned item as it is saved; `kind` selects the class that reads it.
struct EquipItemData {
    std::string id;
    std::string name;
    std::string kind;
    std::string owner;
    int count = 0;
    int quality = 0;
    int level = 0;
    std::string gearSlotName;

    SAVED_FIELDS(EquipItemData, id, name, kind, owner, count, quality, level, gearSlotName)
};

struct AllEquipmentData {
    std::vector<EquipItemData> list;
    std::vector<std::string> seenGearNames;

    SAVED_FIELDS(AllEquipmentData, list, seenGearNames)
};
