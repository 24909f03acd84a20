#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"
#include "settings/schema/Level.h"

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

/// Something that lay in a section, or was on its way to the hero, when the battle was left.
struct DropLeftData {
    LevelSectionDropType type = LevelSectionDropType::Ability;
    std::string name;  ///< as in LevelSectionDrop
    int count = 1;

    SAVED_FIELDS(DropLeftData, type, name, count)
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
    std::vector<DropLeftData> dropsLeft;  ///< of the section `sectionIndex`
    int searchedSection = 0;              ///< one that isn't clean, though he has taken gear or receipts there; 0: none

    SAVED_FIELDS(BattleStateData, abilities, levelIndex, sectionIndex, hpCount, hasSave, revivesLeftData,
                 battleStatisticData, dropsLeft, searchedSection)
};
