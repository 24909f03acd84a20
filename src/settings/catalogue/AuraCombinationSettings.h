#pragma once

#include "engine/data/Type.h"

struct AuraCombinationSettingsVariant {
    int countByType = 2;  ///< things of each ability
    float radius = 2;
    float rotationSpeed = 180;  ///< degrees a second
    float ratePerTarget = 2;    ///< touches a second
    FIELDS(AuraCombinationSettingsVariant, countByType, radius, rotationSpeed, ratePerTarget)
};

/// The ring of things that circle a fighter, by how many abilities share it.
struct AuraCombinationSettings {
    std::vector<AuraCombinationSettingsVariant> varaintsByCount;
    FIELDS(AuraCombinationSettings, varaintsByCount)
};
