#pragma once

#include "engine/data/Type.h"
#include "engine/data/Value.h"

/// A hero's progress, as it is reported to analytics.
struct HeroStatData {
    std::string name;
    int level = 0, rating = 0, piecesCount = 0;

    std::string ToString() const;  ///< as JSON
    FIELDS(HeroStatData, name, level, rating, piecesCount)
};

/// The player's present progress, as the properties that are sent with every event.
Value::Map GetUserPropertiesEvents();
