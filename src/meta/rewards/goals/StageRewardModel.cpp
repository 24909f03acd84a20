/*
 * Decides whether the reward of one stage can be claimed, grants it and remembers the claim. The
 * constructor turns the target stage into a condition, which IsDone() passes to the condition
 * checker, while IsClaimed() compares the target with a pointer in the saved state. ClaimIntent()
 * asks both, then gives, records and announces the reward, in that order. Reading and recording a
 * claim both go through CurrentLastClaimedStage(), which follows the mode that is active at that
 * moment, not the one for which the model was built.
 */
#include "meta/rewards/goals/StageRewardModel.h"

#include "core/GrantStep.h"
#include "engine/base/Guarded.h"
#include "engine/base/Number.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/goals/StageRewardFormatter.h"
#include "online/analytics/StatModule.h"
#include "state/records/PlayerState.h"

// Keeps a reference to `entry`, not a copy, so the balance data must outlive the model.
StageRewardModel::StageRewardModel(const StageRewardBalanceData& entry, int sectionsPerChapter, bool aboutHardMode,
                                   Services services, std::function<void()> onClaim)
    : commonRewardModel(entry.rewards), stageRewardBalanceData(entry), services(services), onClaim(std::move(onClaim)) {
    CreateCondition(sectionsPerChapter, aboutHardMode);
}

/// Converts chapter and stage to the number that the save contains: the index of the
/// section, counted over all chapters.
void StageRewardModel::CreateCondition(int sectionsPerChapter, bool aboutHardMode) {
    auto& [chapter, stage, rewards] = stageRewardBalanceData;
    auto& passed = aboutHardMode ? successCondition.hardModeMaxSectionHigher : successCondition.maxSectionHigher;
    // With 10 sections per chapter, chapter 3 and stage 4 give 10 * 2 + 3 = 23. The literals 1.0
    // make this a calculation in double, so large balance values can't overflow an int before
    // ToInt() gets the result.
    passed = ToInt(sectionsPerChapter * (chapter - 1.0) + (stage - 1.0));
}

bool StageRewardModel::IsDone() const {
    return services.conditionChecker.CheckCommon(successCondition).IsSatisfied;
}

StagePointerData& StageRewardModel::CurrentLastClaimedStage() const {
    auto& saved = *services.playerState.stageRewardsData;
    return services.playerState.hardMode.active ? saved.lastClaimedStageHardMode : saved.lastClaimedStage;
}

bool StageRewardModel::IsClaimed() const {
    auto& last = CurrentLastClaimedStage();
    // Pairs compare the chapter first and the stage only if the chapters are equal. With 2-5
    // saved, 1-9 and 2-5 count as claimed, but 2-6 doesn't.
    return std::pair(last.chapter, last.stage) >=
           std::pair(stageRewardBalanceData.targetChapter, stageRewardBalanceData.targetStage);
}

ClaimRewardResult StageRewardModel::ClaimIntent() {
    try {
        if (!IsDone()) return ClaimRewardFailReason::conditionNotSatisfied;
        if (IsClaimed()) return ClaimRewardFailReason::alreadyClaimed;
        FinalizeClaim();
        return true;
    } catch (...) {
        Log::Caught("the stage reward");
        return ClaimRewardFailReason::unhandledException;
    }
}

void StageRewardModel::FinalizeClaim() {
    {
        // Lives only until the closing brace, so the step has ended before `onClaim` runs.
        GrantStep step;
        GiveReward();  // first, so that the reward can still be claimed if this throws
        RecordClaim();
    }
    Guarded("after a stage reward", [&] {
        if (onClaim) onClaim();
    });
}

void StageRewardModel::GiveReward() {
    services.giveRewardHelper.GiveReward(commonRewardModel, CurrencyEarnedSources::stage_reward);
    Guarded("the report of a stage reward", [&] {
        services.statModule.ReportStageRewardClaimed(stageRewardBalanceData.targetChapter,
                                                     stageRewardBalanceData.targetStage, commonRewardModel);
    });
}

void StageRewardModel::RecordClaim() {
    CurrentLastClaimedStage() = {stageRewardBalanceData.targetChapter, stageRewardBalanceData.targetStage};
}

const StageRewardViewData& StageRewardModel::StageRewardViewData() {
    auto& cached = cachedStageRewardViewData;
    // The returned reference points into the cache, so it holds only until a later call finds the
    // entry outdated and replaces it.
    if (cached && IsCacheValid(cached->first)) return cached->second;
    auto& [chapter, stage, rewards] = stageRewardBalanceData;
    ::StageRewardViewData view{.conditionLabelMiddle = StageRewardFormatter::ConditionMiddle(chapter, stage),
                               .stageLabel = std::to_string(stage),
                               .chapterLabel = StageRewardFormatter::Chapter(chapter),
                               .conditionLabelLong = StageRewardFormatter::ConditionLong(chapter, stage),
                               .conditionLabelShort = StageRewardFormatter::ConditionShort(chapter, stage),
                               .reward = rewards};
    return cached.emplace(CacheData::Now(0), std::move(view)).second;
}
