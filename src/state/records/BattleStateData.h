#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"

struct RevivesLeftData {
    int gemRevivesLeft = 0;
    int adRevivesLeft = 0;
    int sumRevivesLeft = 0;

    SAVED_FIELDS(RevivesLeftData, gemRevivesLeft, adRevivesLeft, sumRevivesLeft)
};

struct BattleStatisticData {
    std::string attemptKey;

    SAVED_FIELDS(BattleStatisticData, attemptKey)
};

/// A battle that was left halfway and can be taken up again.
struct BattleStateData {
    std::vector<std::string> abilities;
    int levelIndex = 0;    ///< as the level's statistics count it, from 1
    int sectionIndex = 0;  ///< the last section cleared
    int hpCount = 0;
    bool hasSave = false;
    std::optional<RevivesLeftData> revivesLeftData;
    BattleStatisticData battleStatisticData;

    SAVED_FIELDS(BattleStateData, abilities, levelIndex, sectionIndex, hpCount, hasSave, revivesLeftData,
                 battleStatisticData)
};
