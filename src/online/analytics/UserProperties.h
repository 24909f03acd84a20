#pragma once

#include "engine/data/Type.h"
#include "engine/data/Value.h"

/// What the statistics know of a hero.
struct HeroStatData {
    std::string name;
    int level = 0, rating = 0, piecesCount = 0;

    std::string ToString() const;  ///< its JSON
    FIELDS(HeroStatData, name, level, rating, piecesCount)
};

/// Who the player is right now, in the texts that go with every event.
Value::Map GetUserPropertiesEvents();
