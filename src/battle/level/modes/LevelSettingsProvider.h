#pragma once

#include <map>
#include <memory>

#include "battle/level/modes/LevelSettings.h"
#include "engine/data/Type.h"

class GameSettings;

enum class GameMode { Default, Hard, Testing, HeroRun };
NAMES(GameMode, Default, Hard, Testing, HeroRun)

/// Owns the levels of each game mode, and knows which mode is being played.
class LevelSettingsProvider {
public:
    explicit LevelSettingsProvider(std::shared_ptr<const GameSettings> gameSettings)
        : gameSettings(std::move(gameSettings)) {}

    GameMode CurrentGameMode() const { return gameMode; }
    void SetGameMode(GameMode);
    /// Selects the campaign or the hard mode, whichever the player has chosen on the world map.
    void SetDefaultOrHard();

    /// Whether the current battle belongs to the hard mode, or to an event that the player entered from the hard mode.
    /// If the state of another device is loaded during the battle, its choice of mode applies only to the next battle.
    bool IsHard() const { return isHard; }

    /// Whether the current battle is in a world of the hard mode, and not in an event.
    bool IsHardWorld() const { return isHard && !IsEventBattle(); }

    LevelSettings& Current() { return Get(gameMode); }
    /// The levels of a game mode. They are created by the first call.
    LevelSettings& Get(GameMode);

    /// True from the start of a hero run until the player returns to the menu.
    bool IsEventBattle() const { return gameMode == GameMode::HeroRun; }
    /// The levels that show the player's progress: `Current` or, in an event battle, the levels of the mode
    /// from which he entered the event.
    LevelSettings& OutsideEvent();
    /// To be called when another event has begun, so that the next Get() creates the levels of that event.
    void ForgetEventLevels() { levelSettings.erase(GameMode::HeroRun); }

private:
    std::shared_ptr<const GameSettings> gameSettings;
    GameMode gameMode = GameMode::Default;
    bool isHard = false;
    std::map<GameMode, std::unique_ptr<LevelSettings>> levelSettings;
};
