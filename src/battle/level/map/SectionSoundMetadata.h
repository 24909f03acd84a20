#pragma once

#include "settings/schema/WorldType.h"

/// What determines the background sounds of a section.
struct SectionSoundMetadata {
    bool hasWater = false;
    WorldType worldType = WorldType::Forest;
};
