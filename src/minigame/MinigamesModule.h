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

/// Puts the squad road before the battles of a player who came for it. The battle waits, hidden, until he has won an
/// ability there or has had enough.
class MinigamesModule {
public:
    MinigamesModule();
    ~MinigamesModule();

    std::string LevelId;                     ///< the scene of this run or the last; empty before the first
    bool IsLastAbilityFromMinigame = false;  ///< until the statistics have heard of it

    bool IsMinigamesEnabled() const;
    /// Only the campaign has it. `afterStickmans` is called when the player goes on to his battle.
    void GoStickmans(std::function<void()> afterStickmans);
    void StartStickmans(int forLevel);
    void OnStickmansComplete(bool isWin);
    void UnloadStickmans(std::function<void()> callback, bool withActiveteGameState);
    void GiveRewardIfNeed();
    /// Hides the battle, or shows what was hidden of it.
    void SetGameState(bool state);
    void AfterStickmans();

    /// The number of the next attempt at `LevelId`, from 1.
    int CurrentAttemptNum();
    void IncrementAttemptNum();
    void Report(int attempt, SectionResult) const;

private:
    void OnBattleLoaded();
    void Conclude(bool won);
    void TryAgain(bool tryAgain);
    int& Attempts();

    std::function<void()> afterStickmans;
    std::function<std::function<bool()>()> unload;  // begins it, and gives the test of its end
    std::optional<bool> isWin;                      // until its reward is offered
    Disposables disposables;
    Disposables waits;  // of the battle that is on
};
