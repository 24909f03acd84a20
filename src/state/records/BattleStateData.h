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

/// A drop that lay in a section, or was flying to the hero, when the battle was left.
struct DropLeftData {
    LevelSectionDropType type = LevelSectionDropType::Ability;
    std::string name;  ///< the name that the drop has in LevelSectionDrop
    int count = 1;
    std::string gear = {};  ///< which gear it is, since `name` has only its quality and type; empty in older saves

    SAVED_FIELDS(DropLeftData, type, name, count, gear)
};

/// An interrupted battle that can be resumed.
struct BattleStateData {
    /// The `searchedSection` if there is none.
    static constexpr int noSection = -1;

    std::vector<std::string> abilities;
    int levelIndex = 0;    ///< counted from 1, as in the level's statistics
    int sectionIndex = 0;  ///< the last section that the hero has cleared, counted from 0
    int hpCount = 0;
    bool hasSave = false;
    std::optional<RevivesLeftData> revivesLeftData;
    BattleStatisticData battleStatisticData;
    std::vector<DropLeftData> dropsLeft;  ///< the drops that were left in the section `sectionIndex`
    int searchedSection = noSection;     ///< an uncleared section where the hero has already picked up gear or receipts
    std::optional<bool> hardMode;        ///< whether the battle was in hard mode; older saves don't tell
    std::vector<std::string> onMapData;  ///< LevelController::OnMapData, for what is offered only once a battle

    SAVED_FIELDS(BattleStateData, abilities, levelIndex, sectionIndex, hpCount, hasSave, revivesLeftData,
                 battleStatisticData, dropsLeft, searchedSection, hardMode, onMapData)
};
