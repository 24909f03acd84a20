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

/// One of a section's drops that the player has got for good: gear, receipts, or the prize of a lucky spin.
struct PaidDropData {
    int section = 0;  ///< counted from 0
    LevelSectionDropType type = LevelSectionDropType::Ability;
    std::string name;  ///< as in LevelSectionDrop

    bool operator==(const PaidDropData& other) const {
        return section == other.section && type == other.type && name == other.name;
    }
    SAVED_FIELDS(PaidDropData, section, type, name)
};

/// An interrupted battle that can be resumed.
struct BattleStateData {
    std::vector<std::string> abilities;
    int levelIndex = 0;    ///< counted from 1, as in the level's statistics
    int sectionIndex = 0;  ///< the last section that the hero has cleared, counted from 0
    int hpCount = 0;
    bool hasSave = false;
    std::optional<RevivesLeftData> revivesLeftData;
    BattleStatisticData battleStatisticData;
    std::vector<PaidDropData> paidDrops;  ///< those of later sections than `sectionIndex`, which don't come again
    std::optional<bool> hardMode;         ///< whether the battle was in hard mode; older saves don't tell
    std::vector<std::string> onMapData;   ///< LevelController::OnMapData, for what is offered only once a battle

    SAVED_FIELDS(BattleStateData, abilities, levelIndex, sectionIndex, hpCount, hasSave, revivesLeftData,
                 battleStatisticData, paidDrops, hardMode, onMapData)
};
