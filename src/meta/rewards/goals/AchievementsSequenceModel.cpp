/*
 * Runs one sequence of achievements from its saved record. CurrentStage mirrors the saved stage,
 * and a change to it writes the record and builds the reward of the new stage. CheckIsDone turns
 * the result of the condition into progress values and the claim flag. Claim evaluates the
 * condition again, grants the reward and moves to the next stage, or marks the sequence as
 * finished after the last one.
 */
#include "meta/rewards/goals/AchievementsSequenceModel.h"

#include <algorithm>

#include "core/GrantStep.h"
#include "engine/base/Error.h"
#include "engine/base/Guarded.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/goals/AchievementsFormatter.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "online/analytics/StatModule.h"
#include "settings/catalogue/ResourcesProvider.h"
#include "state/records/PlayerState.h"

AchievementsSequenceModel::AchievementsSequenceModel(const AchievementsSequenceBalanceData& chain, Services services,
                                                     ReportDone reportDone, std::function<void()> onClaim)
    : id(chain.id),
      m_achievementsSequenceBalanceData(chain),
      services(services),
      m_reportAchievementDone(std::move(reportDone)),
      m_onClaim(std::move(onClaim)) {
    if (chain.achievements.empty()) throw Error("no stages");
    // An unknown box, gear or hero stops the construction here, before the saved record is
    // touched.
    for (auto& stage : chain.achievements) RewardBalanceCheck::Require({stage.reward});
    FillOnStart();
    // Subscribed in the constructor, ahead of any view, so that views find the record and the
    // reward already updated.
    CurrentStage.Subscribe(
        [this](int stage) {
            CurrentAchievementSequenceData().currentStage = stage;
            UpdateReward();
        },
        true);
}

void AchievementsSequenceModel::FillOnStart() {
    // A negative saved stage counts as 0.
    int stage = std::max(0, CurrentAchievementSequenceData().currentStage);
    if (stage == CurrentStage.Value())
        CurrentStage.RaiseCallbacks();  // rolls a new chest, because the old one may have been opened
    else
        CurrentStage.SetValue(stage);
}

/// The saved record of this sequence. Created if there is none.
AchievementsSequenceData& AchievementsSequenceModel::CurrentAchievementSequenceData() const {
    auto& all = services.playerState.achievementsData;
    if (!all) all.emplace();
    return all->achievementsData[id];
}

const AchievementBalanceData& AchievementsSequenceModel::CurrentAchievementInProgression() const {
    auto& stages = m_achievementsSequenceBalanceData.achievements;
    // With three stages, a saved stage of 5 gives the last one and -1 gives the first. A finished
    // sequence therefore still has a goal to evaluate. The constructor rules out an empty list,
    // for which the clamp would have no valid range.
    return stages[std::size_t(std::clamp(CurrentAchievementSequenceData().currentStage, 0, int(stages.size()) - 1))];
}

bool AchievementsSequenceModel::IsFinished() const {
    auto& saved = CurrentAchievementSequenceData();
    // The flag is needed because CheckGoNextStage leaves the saved stage on the last one when the
    // sequence ends.
    return saved.isFinished || saved.currentStage >= int(m_achievementsSequenceBalanceData.achievements.size());
}

void AchievementsSequenceModel::UpdateReward() {
    RewardModel.emplace(CurrentAchievementInProgression().reward);
}

ConditionResult AchievementsSequenceModel::Evaluate() const {
    return services.conditionChecker.CheckCommon(CurrentAchievementInProgression().achievementSuccessCondition);
}

void AchievementsSequenceModel::CheckIsDone() {
    auto result = Evaluate();
    int target = result.achievementTargetValue;
    TargetProgress.SetValue(target);
    // With a target of 10, a value of 14 is shown as 10 and -2 as 0. The inner max keeps the range
    // valid if the target is negative.
    CurrentProgress.SetValue(std::clamp(result.achievementCurrentValue, 0, std::max(0, target)));
    // 3 of 10 gives 0.3. Without a positive target there is nothing to divide by, so the fraction
    // is 1 if the condition is satisfied and 0 if not.
    ProgressFraction.SetValue(target > 0 ? float(CurrentProgress.Value()) / float(target) : float(result.IsSatisfied));
    CanClaim.SetValue(result.IsSatisfied && !IsFinished());
    if (result.IsSatisfied && m_reportAchievementDone) m_reportAchievementDone(id, result);
}

// ---- Claiming the reward

ClaimRewardResult AchievementsSequenceModel::Claim() {
    if (IsFinished()) return ClaimRewardFailReason::alreadyClaimed;
    // Evaluates afresh instead of reading CanClaim, which can be out of date while checks are
    // postponed.
    if (!Evaluate().IsSatisfied) return ClaimRewardFailReason::conditionNotSatisfied;
    try {
        FinalizeReward();
        return true;
    } catch (...) {
        Log::Caught("the achievement " + id);
        return ClaimRewardFailReason::unhandledException;
    }
}

// The order matters. An empty RewardModel throws before anything is granted, and the stage then
// stays as it is. The report needs the reward and the stage that CheckGoNextStage replaces, and
// the module is told last, so that it sees the new stage.
void AchievementsSequenceModel::FinalizeReward() {
    GrantStep step;
    services.giveRewardHelper.GiveReward(RewardModel.value(), CurrencyEarnedSources::achievement);
    ReportClaim();
    CheckGoNextStage();
    if (m_onClaim) m_onClaim();
}

void AchievementsSequenceModel::ReportClaim() {
    // The reward is already granted here, so a failing report must not keep the stage from
    // advancing.
    Guarded("the report of the achievement " + id, [&] {
        services.statModule.ReportAchievementReward(RewardModel->HardAmount, id,
                                                    AchievementsFormatter::EnglishTitle(id, CurrentStage.Value()));
    });
}

void AchievementsSequenceModel::CheckGoNextStage() {
    // With three stages, a claim at stage 0 moves to 1, while a claim at stage 2 sets the finished
    // flag.
    int next = CurrentStage.Value() + 1;
    if (next < int(m_achievementsSequenceBalanceData.achievements.size()))
        CurrentStage.SetValue(next);
    else
        CurrentAchievementSequenceData().isFinished = true;
    // The next goal may already be reached, and then it can be claimed at once.
    CheckIsDone();
}

// ---- Data for views

bool AchievementsSequenceModel::IsCacheValid(const CacheData& cacheData) const {
    return cacheData == CacheData::Now(CurrentAchievementSequenceData().currentStage);
}

// The returned reference holds until a later call rebuilds the data for another stage or language.
const AchievementViewData& AchievementsSequenceModel::ViewData() {
    if (m_cachedViewData && IsCacheValid(m_cachedViewData->first)) return m_cachedViewData->second;
    int stage = CurrentStage.Value();
    AchievementViewData view{
        AchievementsFormatter::Title(id, stage),
        AchievementsFormatter::Description(id, stage, std::to_string(Evaluate().achievementTargetValue)),
        services.resourcesProvider.GetAchievementIcon(CurrentAchievementInProgression().iconId)};
    return m_cachedViewData.emplace(CacheData::Now(stage), std::move(view)).second;
}
