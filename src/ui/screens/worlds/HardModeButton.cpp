/*
 * Switches the world map between normal and hard mode and shows which one is on. A tap goes
 * through HandleChangeMode to SwitchTo, which changes the player's state first, then the level
 * settings, then the map and the button's look. Show draws the button at the start and whenever
 * the player state is replaced.
 */
#include "ui/screens/worlds/HardModeButton.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "meta/conditions/ConditionChecker.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/worlds/WorldsChangeController.h"

constexpr float toggleBlockSeconds = 0.8f;

bool HardModeButton::IsOpened() {
    return GameServices::Instance().conditionChecker->CheckCommon(std::string("hardModeOpened")).IsSatisfied;
}

void HardModeButton::OnStart() {
    // SwitchTo uses this without a check, so it needs OnStart to have run.
    worldsChangeController = Owner().Find<WorldsChangeController>();
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Show(); });
    Show();
}

void HardModeButton::Show() {
    bool isOpened = IsOpened(), isActive = Runtime::PlayerState().hardMode.active;
    background->Owner().SetActive(isOpened || isActive);
    if (isOpened) UpdateView(isActive);
}

void HardModeButton::UpdateView(bool isActive) {
    title->SetTerm(isActive ? "hardmode.hard" : "hardmode.normal");
    icon->icon = isActive ? hardIcon : normalIcon;
    icon->SetNativeSize();
    background->borderColour = isActive ? hardBackground : normalBackground;
}

void HardModeButton::HandleChangeMode() {
    // Only taps are blocked; SwitchTo itself doesn't look at canToggle.
    if (!canToggle) return;
    SwitchTo(!Runtime::PlayerState().hardMode.active);
}

void HardModeButton::SwitchTo(bool isHard) {
    if (isHard == Runtime::PlayerState().hardMode.active) return;
    Run(BlockToggling());
    Runtime::PlayerState().hardMode.active = isHard;
    // Comes after the flag is set and before Current is read, so that the world below is taken
    // from the new mode's levels.
    Runtime::LevelSettingsProvider().SetDefaultOrHard();

    auto& levels = Runtime::LevelSettingsProvider().Current();
    // With twelve levels an index of 12 becomes 11. With none, the -1 is raised to 0.
    int world = std::max(0, std::min(levels.CurrentLevelIndex(), int(levels.Levels().size()) - 1));
    worldsChangeController->ChangeToWorld(world, false);
    UpdateView(isHard);
    worldsChangeController->ToggleHardMode();
    Runtime::SoundsManager().UI.PlayHardModeEnabledToggle(isHard);
}

Routine HardModeButton::BlockToggling() {
    canToggle = false;
    co_await Seconds(toggleBlockSeconds);
    canToggle = true;
}
