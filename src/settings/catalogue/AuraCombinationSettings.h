#pragma once

#include "engine/data/Type.h"

struct AuraCombinationSettingsVariant {
    int countByType = 2;  ///< number of circling objects for each ability
    float radius = 2;
    float rotationSpeed = 180;  ///< degrees per second
    float ratePerTarget = 2;    ///< hits per second
    FIELDS(AuraCombinationSettingsVariant, countByType, radius, rotationSpeed, ratePerTarget)
};

/// The ring of objects that circle a fighter. Its variant depends on how many abilities share it.
struct AuraCombinationSettings {
    std::vector<AuraCombinationSettingsVariant> varaintsByCount;
    FIELDS(AuraCombinationSettings, varaintsByCount)
};
