#pragma once

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/world/Object.h"
#include "settings/flags/ABProviderModule.h"

/// Decides whether the menu shows the leaderboard's icon: the player must have come far enough, and the leaderboard
/// must be turned on. No scene calls it.
class GameModesController : public Component {
public:
    void SetupLeaderboard() {
        constexpr int firstLevelWithLeaderboard = 5;
        bool isFar = Runtime::LevelSettingsProvider().Current().CurrentLevelIndex() >= firstLevelWithLeaderboard;
        leaderboardIcon->SetActive(isFar && ABProviderModule::GetLeaderboardEnabled());
    }

private:
    Ref<Object> leaderboardIcon;

public:
    FIELDS(GameModesController, leaderboardIcon)
    CALLS(SetupLeaderboard)
};
