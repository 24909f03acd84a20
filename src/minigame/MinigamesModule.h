#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Disposable.h"

enum class SectionResult;

struct MinigamesData {
    std::vector<int> PlayedAtLevels;
};

/// Starts the squad road, a mini-game, before a battle, for players whom an advertisement for it brought to the game.
/// The battle waits, hidden, until the player has won an ability there or gives up.
class MinigamesModule {
public:
    MinigamesModule();
    ~MinigamesModule();

    /// The name of the mini-game's scene in the current or last run; empty before the first run.
    std::string LevelId;
    /// True after the hero has won an ability in the mini-game. The next report about the choice of an ability mentions
    /// and resets it.
    bool IsLastAbilityFromMinigame = false;

    bool IsMinigamesEnabled() const;
    /// Starts the mini-game if the battle belongs to the campaign. `afterStickmans` is called when the player continues
    /// to the battle.
    void GoStickmans(std::function<void()> afterStickmans);
    void StartStickmans(int forLevel);
    void OnStickmansComplete(bool isWin);
    void UnloadStickmans(std::function<void()> callback, bool withActiveteGameState);
    void GiveRewardIfNeed();
    /// True shows the battle again, false hides it.
    void SetGameState(bool state);
    void AfterStickmans();

    /// The number of the running attempt at `LevelId`, from 1. As soon as that has ended, the number of the next one.
    int CurrentAttemptNum();
    void IncrementAttemptNum();
    void Report(int attempt, SectionResult) const;

private:
    void OnBattleLoaded();
    void Conclude(bool won);
    void TryAgain(bool tryAgain);
    int& Attempts();

    std::function<void()> afterStickmans;
    // Unloads the mini-game's scene; the returned function tells whether that is done.
    std::function<std::function<bool()>()> unload;
    std::optional<bool> isWin;  // true from a win until its reward is offered, else empty
    Disposables disposables;
    Disposables waits;  // timers of the current battle, stopped when another scene loads
};
