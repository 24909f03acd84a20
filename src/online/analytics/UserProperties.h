#pragma once

#include "engine/data/Type.h"
#include "engine/data/Value.h"

/// The progress of a hero that is reported to analytics.
struct HeroStatData {
    std::string name;
    int level = 0, rating = 0, piecesCount = 0;

    std::string ToString() const;  ///< in JSON format
    FIELDS(HeroStatData, name, level, rating, piecesCount)
};

/// The player's current progress. These properties are sent with each event.
Value::Map GetUserPropertiesEvents();
