#pragma once

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/world/Object.h"
#include "settings/flags/ABProviderModule.h"

/// Shows the leaderboard's icon in the menu if the player has come far enough and the leaderboard is turned on.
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
