#pragma once

#include "settings/schema/WorldType.h"

/// What is heard in a section beside the fight.
struct SectionSoundMetadata {
    bool hasWater = false;
    WorldType worldType = WorldType::Forest;
};
