/*
 * Makes the level's settings reachable through `Instance` and chooses their preset.
 * GameService::Instance and its settings must exist before Init() is called.
 */
#include "minigame/map/LevelSettings.h"

#include <algorithm>

#include "minigame/road/GameService.h"

namespace RozizuzuZizizod {

void LevelSettings::Init() {
    Instance = this;
    LoadLevelPreset();
}

void LevelSettings::LoadLevelPreset() {
    auto& all = GameService::Instance->GameSettings->LevelPresets;
    auto named = std::ranges::find_if(all, [&](auto& one) { return EqualsIgnoringCase(one.PresetName, PresetName); });
    // Stores a copy of the preset. An empty list makes at(0) throw.
    LevelPreset = named == all.end() ? all.at(0) : *named;
}

}  // namespace RozizuzuZizizod
