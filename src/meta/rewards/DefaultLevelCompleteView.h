#pragma once

#include <optional>
#include <vector>

#include "battle/level/result/ILevelCompleteView.h"
#include "battle/level/result/LevelCompleteData.h"
#include "engine/base/Disposable.h"
#include "engine/flow/Routine.h"
#include "state/records/PlayerState.h"

/// Ends a normal battle. Shows the result and the player's choices, grants the reward and returns to the menu.
class DefaultLevelCompleteView : public ILevelCompleteView, public RoutineOwner {
public:
    DefaultLevelCompleteView();
    void DoCompleteLevel(bool isFailed, bool isQuit) override;
    void CollectOpenResult() override;
    LevelCompleteData CalculateLevelCompleteData(bool isFailed, bool isQuit) const;

    /// The coins for a part of the level. Includes `ofLootBoxes` and the bonus of the hero's gear. When the player
    /// collects them, they are multiplied by PlainLootFactor(), or doubled for an ad.
    static int CoinsFor(float part, int ofLootBoxes = 0);
    /// The factor for coins and keys that are collected without an ad. It is 1 if the player can double them by an ad.
    /// If this feature is off, everybody gets twice the amount.
    static int PlainLootFactor();

    std::string Describe() const override { return "the end of a battle"; }

    /// For testers: always offers a revive for gems.
    bool debugForeverRevive = false;

private:
    void OnSectionClean(const struct SectionData&);
    void CountKeys(const SectionData&);
    Routine KeepWin();
    void KeepWithFinds(const LevelCompleteData&);
    void Keep(const LevelCompleteData&) const;
    Routine ShowResult(LevelCompleteData);
    void ShowLevelCompletePopup(const LevelCompleteData&);
    void OnChoice(AfterLevelCompleteAction, LevelCompleteData);
    void Revive(bool isFree);
    void ReviveForAd();
    void CompleteLevel(const LevelCompleteData&);

    // The furthest section before this battle, which saves each section that the hero enters.
    const int bestBefore;
    // The result that is being shown, until the reward is granted or the hero is revived.
    std::optional<LevelCompleteData> open;
    int sectionKeys = 0;  // keys for sections that were cleared for the first time
    // Sections cleared for the first time in this battle; each gives its keys only once.
    std::vector<SectionRewardInfo> cleaned;
    int cleanSections = 0;  // counted from the first one
    Disposables disposables, finds;
};
