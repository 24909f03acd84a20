/*
 * Turns two buttons and two dropdowns into jumps to levels. Level choices end in `ChangeLevel`,
 * which selects the mode, sets the index, raises the recorded progress, starts the level,
 * refreshes the controls and closes the panel. A battle scene picked by name is first looked up as
 * a level of three modes, and is opened as a bare scene only if none has it. `UpdateState` must
 * run before a map is chosen, as it fills `maps`.
 */
#include "debug/pages/LevelSwitchController.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "engine/base/Letters.h"
#include "engine/ui/Visual.h"
#include "engine/world/Assets.h"
#include "state/records/PlayerState.h"

static GameMode PlayedMode() {
    return Runtime::LevelSettingsProvider().CurrentGameMode();
}

static LevelSettings& PlayedLevels() {
    return Runtime::LevelSettingsProvider().Current();
}

static int LastLevelIndex() {
    return int(PlayedLevels().Levels().size()) - 1;
}

void LevelSwitchController::OnStart() {
    prevBtn->onClick.Subscribe([this] { PrevLevel(); });
    nxtBtn->onClick.Subscribe([this] { NextLevel(); });
    selectLevel->onChange.Subscribe([this] {
        // Option 0 is the heading and is ignored, so option 3 means index 2.
        if (int chosen = selectLevel->Value()) ChangeLevel(PlayedMode(), chosen - 1);
    });
    selectMap->onChange.Subscribe([this] {
        if (int chosen = selectMap->Value()) OpenMap(maps.at(std::size_t(chosen - 1)));
    });
}

void LevelSwitchController::PrevLevel() {
    // Stops at the first level: index 5 gives 4, while 0 gives max(0, 1) - 1 = 0.
    ChangeLevel(PlayedMode(), std::max(PlayedLevels().CurrentLevelIndex(), 1) - 1);
}

void LevelSwitchController::NextLevel() {
    // With ten levels, index 3 gives 4 and index 9 gives min(9, 8) + 1 = 9.
    ChangeLevel(PlayedMode(), std::min(PlayedLevels().CurrentLevelIndex(), LastLevelIndex() - 1) + 1);
}

void LevelSwitchController::ChangeLevel(GameMode mode, int index) {
    auto& state = Runtime::PlayerState();
    if (mode != PlayedMode() && (mode == GameMode::Default || mode == GameMode::Hard)) {
        state.hardMode.active = mode == GameMode::Hard;
        Runtime::LevelSettingsProvider().SetDefaultOrHard();
    } else {
        Runtime::LevelSettingsProvider().SetGameMode(mode);
    }
    // Must follow the switch of mode, since `PlayedLevels` now returns the levels of the new one.
    PlayedLevels().SetCurrentLevelIndex(index);
    if (mode == GameMode::Default || mode == GameMode::Hard) {
        int& reached = state.hardMode.active ? state.hardMode.maxWorld : state.level->last_world;
        // Jumping back to level 2 after reaching 7 leaves the record at 7.
        reached = std::max(reached, index);
    }
    PlayedLevels().PlayWorld();
    UpdateState();
    DebugView::Close();
}

bool LevelSwitchController::TryFindMapInGameMode(GameMode mode, const std::string& mapName) {
    auto& levels = Runtime::LevelSettingsProvider().Get(mode).Levels();
    auto level = std::ranges::find(levels, mapName, [](auto& one) { return LowerCase(one.name); });
    if (mapName.empty() || level == levels.end()) return false;
    ChangeLevel(mode, int(level - levels.begin()));
    return true;
}

void LevelSwitchController::OpenMap(std::string scene) {
    // If several modes have a level of this name, the first mode in this order wins.
    for (auto mode : {GameMode::Default, GameMode::Hard, GameMode::HeroRun})
        if (TryFindMapInGameMode(mode, LowerCase(scene))) return;
    SceneChanger::Instance()->ChangeToBattleMap(scene, {});
    UpdateState();
    DebugView::Close();
}

static void OfferIn(Dropdown& dropdown, const std::vector<std::string>& names) {
    std::vector options{dropdown.Options().at(0)};
    options.insert(options.end(), names.begin(), names.end());
    // Selects the heading before the options are replaced, so that an old selection can't point
    // past a shorter list.
    dropdown.SetValue(0);
    dropdown.SetOptions(std::move(options));
}

static void AllowPress(Button& button, bool allowed) {
    button.interactable = allowed;
    if (auto* look = button.Owner().Find<FadeGroup>()) look->opacity = allowed ? 1 : 0.4f;
}

void LevelSwitchController::UpdateState() {
    AllowPress(*prevBtn, PlayedLevels().CurrentLevelIndex() > 0);
    AllowPress(*nxtBtn, PlayedLevels().CurrentLevelIndex() < LastLevelIndex());

    std::vector<std::string> names;
    for (auto& level : PlayedLevels().Levels()) names.push_back(level.name);
    OfferIn(*selectLevel, names);

    auto& assets = Engine::Assets();
    maps = assets.NamesOf("Scene");
    std::erase_if(maps, [&](auto& name) { return assets.PathOf(name, "Scene").parent_path().filename() != "battles"; });
    names.clear();
    // Has the same order as `maps`, so option n stands for `maps[n - 1]`, which keeps the original
    // spelling for the change of scene.
    for (auto& map : maps) names.push_back(LowerCase(map));
    OfferIn(*selectMap, names);
}
