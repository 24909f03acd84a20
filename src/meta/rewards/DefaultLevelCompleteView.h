#pragma once

#include <optional>
#include <vector>

#include "battle/level/result/ILevelCompleteView.h"
#include "battle/level/result/LevelCompleteData.h"
#include "engine/base/Disposable.h"
#include "engine/flow/Routine.h"
#include "state/records/PlayerState.h"

/// The end of a real battle: the result and its choices, the reward, and the way back to the menu.
class DefaultLevelCompleteView : public ILevelCompleteView, public RoutineOwner {
public:
    DefaultLevelCompleteView();
    void DoCompleteLevel(bool isFailed, bool isQuit) override;
    void CollectOpenResult() override;
    LevelCompleteData CalculateLevelCompleteData(bool isFailed, bool isQuit) const;

    /// By how much coins and keys grow when they are collected without an ad: where no ad doubles them, everybody
    /// gets twice as much.
    static int PlainLootFactor();

    std::string Describe() const override { return "the end of a battle"; }

    bool debugForeverRevive = false;  ///< gems bring him back also when no revive is left

private:
    void OnSectionClean(const struct SectionData&);
    Routine ShowResult(LevelCompleteData);
    void ShowLevelCompletePopup(const LevelCompleteData&);
    void OnChoice(AfterLevelCompleteAction, LevelCompleteData);
    void Revive(bool isFree);
    void ReviveForAd();
    void CompleteLevel(const LevelCompleteData&);

    std::optional<LevelCompleteData> open;   // from the end of the fight until it is paid, or taken back by a revive
    int sectionKeys = 0;                     // for sections that had never been cleaned before
    std::vector<SectionRewardInfo> cleaned;  // these; their keys are given once
    Disposables disposables;
};
