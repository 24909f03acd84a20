/*
 * Publishes the hero's progress and the level's name as reactive values. Progress stays 0 until
 * OnMapLoaded has stored the section count, which later updates divide by.
 */
#include "battle/level/modes/LevelProgressModel.h"

#include <algorithm>

#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "settings/catalogue/WorldFormatter.h"

void LevelProgressModel::OnMapLoaded() {
    totalSectionsCount = int(CurrentMap().GetAllSectionData().size());
    UpdateLevelTitle();
    UpdateLevelProgress();
}

void LevelProgressModel::UpdateLevelProgress() {
    auto* section = totalSectionsCount > 0 ? CurrentMap().GetCurrentSectionData() : nullptr;
    // With 5 sections, the one with idx 2 gives 2 / 5 = 0.4.
    CurrentLevelProgress.SetValue(section ? float(section->idx) / float(totalSectionsCount) : 0);
}

void LevelProgressModel::UpdateLevelTitle() {
    auto world = Runtime::LevelSettingsProvider().Current().LevelDataToLoad().world;
    CurrentLevelName.SetValue(WorldFormatter::GetName(world) + LevelInWorld());
}

std::string LevelProgressModel::LevelInWorld() {
    auto& mode = Runtime::LevelSettingsProvider().Current();
    auto& levels = mode.Levels();
    auto level = std::ranges::find(levels, mode.LevelDataToLoad().name, &LevelInfo::name);
    if (level == levels.end()) return "";
    // Levels of one world must be neighbours in the list. In worlds A, A, B, B the fourth level
    // goes back to index 2 and gives 3 - 2 + 1 = 2.
    auto first = level;
    while (first != levels.begin() && std::prev(first)->world == level->world) --first;
    return std::to_string(level - first + 1);
}
