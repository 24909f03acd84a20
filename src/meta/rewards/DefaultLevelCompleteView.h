#pragma once

#include <optional>
#include <vector>

#include "battle/level/result/ILevelCompleteView.h"
#include "battle/level/result/LevelCompleteData.h"
#include "engine/base/Disposable.h"
#include "engine/flow/Routine.h"
#include "state/records/PlayerState.h"

/// Ends a normal battle: shows the result with its choices, grants the reward and returns to the menu.
class DefaultLevelCompleteView : public ILevelCompleteView, public RoutineOwner {
public:
    DefaultLevelCompleteView();
    void DoCompleteLevel(bool isFailed, bool isQuit) override;
    void CollectOpenResult() override;
    LevelCompleteData CalculateLevelCompleteData(bool isFailed, bool isQuit) const;

    /// What the sections that were cleared pay, as a part of the level's, with the coins of its loot boxes and what the
    /// hero's gear adds. Collecting takes it times PlainLootFactor(), or twice for an ad.
    static int CoinsFor(float part, int ofLootBoxes = 0);
    /// The factor for coins and keys that are collected without an ad: 1 if an ad can double them, else 2 for
    /// everybody.
    static int PlainLootFactor();

    std::string Describe() const override { return "the end of a battle"; }

    bool debugForeverRevive = false;  ///< offers a revive for gems even when the battle has none left

private:
    void OnSectionClean(const struct SectionData&);
    Routine ShowResult(LevelCompleteData);
    void ShowLevelCompletePopup(const LevelCompleteData&);
    void OnChoice(AfterLevelCompleteAction, LevelCompleteData);
    void Revive(bool isFree);
    void ReviveForAd();
    void CompleteLevel(const LevelCompleteData&);

    std::optional<LevelCompleteData> open;   // until the reward is granted or the hero revived
    int sectionKeys = 0;                     // for sections that were cleared for the first time
    std::vector<SectionRewardInfo> cleaned;  // those sections; each gives its keys only once
    Disposables disposables;
};
