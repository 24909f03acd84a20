/*
 * Builds a large PlayerState in memory, with plain loops and no random values, for code that needs
 * a save of a realistic size. KillWhileSaving writes it again and again.
 */
#pragma once

#include "state/records/PlayerState.h"

/// The state of a player who is far in the game. He has all heroes, 300 pieces of gear, and statistics of 60 levels.
inline PlayerState FarPlayer() {
    PlayerState state;
    state.Migration(nullptr, nullptr);
    for (std::string name : {"archer", "mage", "knight", "monk"})
        state.heroes[name] = {.level = 40, .rating = 8, .name = name, .parts = 120};
    // Counting from 10000 keeps the ids distinct and equally long. Quality runs through 0 to 3 and
    // level through 0 to 29, so piece 31 has quality 3 and level 1.
    for (int i = 0; i < 300; ++i)
        state.equipmentData->list.push_back({.id = "0f8fad5b-d9cb-469f-a165-7086772" + std::to_string(10000 + i),
                                             .name = "EpicRing",
                                             .kind = "gear",
                                             .owner = i < 6 ? "archer" : "",
                                             .quality = i % 4,
                                             .level = i % 30,
                                             .gearSlotName = "Default"});
    for (int level = 0; level < 60; ++level) {
        state.statisticData->levelStatDatas[level] = {level, 100.5f + float(level)};
        state.statisticData->hardModeLevelStatDatas[level] = {level, 200.5f + float(level)};
        // Adds up to 600 entries, ten for each level.
        for (int section = 0; section < 10; ++section) state.gameData.sectionRewardInfo.push_back({level, section});
    }
    // Creates the resources, so that a caller may use `state.resources->coins` at once.
    state.resources.emplace();
    return state;
}
