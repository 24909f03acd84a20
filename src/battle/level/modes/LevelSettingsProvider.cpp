/*
 * Creates the levels of each game mode on demand and tracks the selected mode. The progress
 * functions look up the player state at each call, so the levels needn't be rebuilt when it is
 * replaced. PlayWorld calls back into SetGameMode, which also fixes isHard for that battle.
 */
#include "battle/level/modes/LevelSettingsProvider.h"

#include "battle/level/modes/LevelSettingsHeroRun.h"
#include "battle/level/modes/LevelSettingsTest.h"
#include "core/Runtime.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"

static LevelProgress CampaignProgress() {
    auto& state = Runtime::PlayerState();
    return {state.level->current, state.level->last, state.level->last_world, state.miscData.maxSection};
}

static LevelProgress HardProgress() {
    auto& hard = Runtime::PlayerState().hardMode;
    return {hard.currentWorld, hard.lastViewed, hard.maxWorld, hard.maxSection};
}

static GameMode DefaultOrHard() {
    return Runtime::PlayerState().hardMode.active ? GameMode::Hard : GameMode::Default;
}

void LevelSettingsProvider::SetGameMode(GameMode mode) {
    gameMode = mode;
    bool isCampaign = mode == GameMode::Default || mode == GameMode::Hard;
    // For a hero run, the saved choice decides: with hardMode.active set, isHard becomes true
    // although the mode is HeroRun.
    isHard = (isCampaign ? mode : DefaultOrHard()) == GameMode::Hard;
}

void LevelSettingsProvider::SetDefaultOrHard() {
    SetGameMode(DefaultOrHard());
}

LevelSettings& LevelSettingsProvider::OutsideEvent() {
    if (!IsEventBattle()) return Current();
    return Get(isHard ? GameMode::Hard : GameMode::Default);
}

LevelSettings& LevelSettingsProvider::Get(GameMode mode) {
    // A reference into the map: assigning to it below stores the new object for the next call.
    auto& made = levelSettings[mode];
    if (made) return *made;
    auto& settings = gameSettings->data;
    // Keeps a pointer to this provider, which therefore must outlive its levels and stay at the
    // same address.
    auto onGoBattle = [this, mode] { SetGameMode(mode); };
    switch (mode) {
        case GameMode::Default:
            made = std::make_unique<LevelSettings>(settings, settings.levels, CampaignProgress, onGoBattle);
            break;
        case GameMode::Hard:
            made = std::make_unique<LevelSettings>(settings, settings.hardLevels, HardProgress, onGoBattle);
            break;
        case GameMode::Testing:
            made = std::make_unique<LevelSettingsTest>(settings);
            break;
        case GameMode::HeroRun:
            made = std::make_unique<LevelSettingsHeroRun>(settings, onGoBattle);
            break;
    }
    return *made;
}
