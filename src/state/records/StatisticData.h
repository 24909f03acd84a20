/*
 * Collects running totals of play, from single counters to records per level and per dungeon.
 * StatisticData is the root and an optional part of PlayerState. Its counters start at 0, so a
 * fresh record is ready for counting.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Type.h"

struct LevelStatData {
    int attemptCount = 0;
    // In seconds, unlike the time stamps in these records, which are in milliseconds: 90 here is
    // 90000 there.
    float attemptDurationSec = 0;

    SAVED_FIELDS(LevelStatData, attemptCount, attemptDurationSec)
};

struct DungeonStatData {
    int attemptCount = 0;
    std::int64_t rewardAllowedFrom = 0;

    SAVED_FIELDS(DungeonStatData, attemptCount, rewardAllowedFrom)
};

/// Counts what the player has done; conditions and achievements read it.
struct StatisticData {
    std::int64_t lastPlayDungeonTime = 0;
    int sessionId = 0;
    OrderedMap<int, LevelStatData> levelStatDatas;
    // Separate from `levelStatDatas`, so level 3 can have an entry in each map without mixing
    // normal and hard attempts.
    OrderedMap<int, LevelStatData> hardModeLevelStatDatas;
    OrderedMap<std::string, DungeonStatData> dungeonStatDatas;
    int anyChestOpenedCount = 0;
    int keyChestOpenedCount = 0;
    int winLeaderBoardCount = 0;
    int gearUpgradeCount = 0;
    int gearFuseCount = 0;
    int killedMonstersCount = 0;
    int startCompanyCount = 0;
    bool discordJoinDone = false;
    bool installFromMislead = false;
    OrderedMap<std::string, int> rozizuzuZizizodAttempts;

    SAVED_FIELDS(StatisticData, lastPlayDungeonTime, sessionId, levelStatDatas, hardModeLevelStatDatas,
                 dungeonStatDatas, anyChestOpenedCount, keyChestOpenedCount, winLeaderBoardCount, gearUpgradeCount,
                 gearFuseCount, killedMonstersCount, startCompanyCount, discordJoinDone, installFromMislead,
                 rozizuzuZizizodAttempts)
};
