/*
 * Describes a metaboost by its id, kind and duration in milliseconds, with `Fallback` as the
 * default kind.
 */
#pragma once

#include <string>

#include "engine/data/Type.h"

enum class MetaboostType { Fallback, X2Loot, InfinityEnergy };
NAMES(MetaboostType, Fallback, X2Loot, InfinityEnergy)

struct MetaboostSettings {
    std::string id;
    double durationMs = 0;
    MetaboostType type = MetaboostType::Fallback;
    FIELDS(MetaboostSettings, id, durationMs, type)
};
