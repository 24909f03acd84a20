#pragma once

#include <string>
#include <vector>

#include "engine/data/Type.h"
#include "settings/schema/GearType.h"
#include "state/records/EquipmentData.h"

struct SectionRewardInfo {
    int levelIndex = 0;
    int sectionIndex = 0;
    bool hardMode = false;

    bool operator==(const SectionRewardInfo& other) const {
        return levelIndex == other.levelIndex && sectionIndex == other.sectionIndex && hardMode == other.hardMode;
    }
    SAVED_FIELDS(SectionRewardInfo, levelIndex, sectionIndex, hardMode)
};

/// The reward of a battle that has ended, but whose result the player hasn't collected yet.
struct BattleRewardData {
    bool isWin = false;
    bool isNewWorldUnlocked = false;
    bool isEvent = false;
    bool hardMode = false;
    int coins = 0, keys = 0, energy = 0;
    OrderedMap<std::string, int> heroParts;
    std::vector<SectionRewardInfo> sections;  ///< sections whose keys are among `keys`
    // What the last section has dropped, until the hero has it.
    std::vector<EquipItemData> gear;
    OrderedMap<GearType, int> receipts;

    SAVED_FIELDS(BattleRewardData, isWin, isNewWorldUnlocked, isEvent, hardMode, coins, keys, energy, heroParts,
                 sections, gear, receipts)
};
