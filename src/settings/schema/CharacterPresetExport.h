#pragma once

#include <string>
#include <vector>

#include "settings/schema/GearType.h"

struct CharacterPresetSlotExport {
    std::string gear;
    GearQuality quality = GearQuality::Common;
    int level = 1;

    FIELDS(CharacterPresetSlotExport, gear, quality, level)
};

/// A hero with level and gear that testers can choose in the debug panel.
struct CharacterPresetExport {
    std::string developName;  ///< the preset's name in the panel's list
    std::string name;         ///< the hero's name
    int level = 1;
    std::vector<CharacterPresetSlotExport> slots;

    FIELDS(CharacterPresetExport, developName, name, level, slots)
};
