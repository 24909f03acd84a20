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
    void SetGameMode(GameMode);
    /// Sets the mode that the player has chosen on the world map.
    void SetDefaultOrHard();

    /// Whether the battle is one of the hard mode, or of an event that was entered from its map. The state of another
    /// device may flip the player's switch meanwhile; that counts from the next battle on.
    bool IsHard() const { return isHard; }

    LevelSettings& Current() { return Get(gameMode); }
    /// The levels of a mode, made when they are first asked for.
    LevelSettings& Get(GameMode);

    /// True from the start of a hero run until the player is back in the menu.
    bool IsEventBattle() const { return gameMode == GameMode::HeroRun; }
    /// The levels that tell how far the player has come: `Current` or, in an event battle, those of the mode that he
    /// came from.
    LevelSettings& OutsideEvent();
    /// Call this when another event has begun. Its levels are chosen when they are next asked for.
    void ForgetEventLevels() { levelSettings.erase(GameMode::HeroRun); }

private:
    std::shared_ptr<const GameSettings> gameSettings;
    GameMode gameMode = GameMode::Default;
    bool isHard = false;
    std::map<GameMode, std::unique_ptr<LevelSettings>> levelSettings;
};
