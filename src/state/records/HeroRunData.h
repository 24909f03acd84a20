/*
 * Keeps the saved progress of the hero run apart from the campaign's. HeroRunData is the root:
 * PlayerState holds it by value, and it owns the list of HeroRunHeroData and an optional battle
 * record. These are plain values without logic, so the code that changes them has to keep indexes
 * and list in step.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"

/// Always empty, since a battle of the event can't be resumed. Saves contain this record.
struct HeroRunBattleStateData {
    std::vector<std::string> abilities;
    int levelIndex = 0;
    int sectionIndex = 0;
    int hpCount = 0;
    bool hasSave = false;

    SAVED_FIELDS(HeroRunBattleStateData, abilities, levelIndex, sectionIndex, hpCount, hasSave)
};

struct HeroRunHeroData {
    std::string heroName;
    bool isAlive = false;
    bool isRented = false;
    // In milliseconds, which need 64 bits: a present-day time is about 1.7e12, while an int ends
    // near 2.1e9.
    std::int64_t dieTimeStamp = 0;
    int reRollCount = 0;

    SAVED_FIELDS(HeroRunHeroData, heroName, isAlive, isRented, dieTimeStamp, reRollCount)
};

/// The player's progress in the hero run, a weekly event.
struct HeroRunData {
    int energyCount = 0;
    std::int64_t lastAddEnergyTime = 0;
    std::int64_t currentEventStartStamp = 0;
    bool reRollAllDone = false;
    bool canReRoll = false;
    std::optional<HeroRunBattleStateData> heroRunBattleStateData;
    std::vector<HeroRunHeroData> heroRunHeroDatas;
    // Starts at 0 even while `heroRunHeroDatas` is still empty, so check the list's size before
    // using it as an index there.
    int heroSelectedIndex = 0;
    std::vector<int> claimedRewards;
    int eventWorld = 0;
    int maxSection = 0;
    int current = 0;

    SAVED_FIELDS(HeroRunData, energyCount, lastAddEnergyTime, currentEventStartStamp, reRollAllDone, canReRoll,
                 heroRunBattleStateData, heroRunHeroDatas, heroSelectedIndex, claimedRewards, eventWorld, maxSection,
                 current)
};
