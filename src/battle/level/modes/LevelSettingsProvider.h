#pragma once

#include <map>
#include <memory>

#include "battle/level/modes/LevelSettings.h"
#include "engine/data/Type.h"

class GameSettings;

enum class GameMode { Default, Hard, Testing, HeroRun };
NAMES(GameMode, Default, Hard, Testing, HeroRun)

/// Knows the levels of every mode, and which mode is being played.
class LevelSettingsProvider {
public:
    explicit LevelSettingsProvider(std::shared_ptr<const GameSettings> gameSettings)
        : gameSettings(std::move(gameSettings)) {}

    GameMode CurrentGameMode() const { return gameMode; }
    void SetGameMode(GameMode mode) { gameMode = mode; }
    /// As the player left the switch on the world map.
    void SetDefaultOrHard();

    LevelSettings& Current() { return Get(gameMode); }
    /// Made when it is first asked for.
    LevelSettings& Get(GameMode);

    /// From the start of a hero run until the player is back in the menu.
    bool IsEventBattle() const { return gameMode == GameMode::HeroRun; }
    /// Where to ask how far the player has come: `Current`, but in an event battle the mode that he came from.
    LevelSettings& OutsideEvent();
    /// Another event has begun, whose levels are chosen when they are next asked for.
    void ForgetEventLevels() { levelSettings.erase(GameMode::HeroRun); }

private:
    std::shared_ptr<const GameSettings> gameSettings;
    GameMode gameMode = GameMode::Default;
    std::map<GameMode, std::unique_ptr<LevelSettings>> levelSettings;
};
