#pragma once

#include <optional>

#include "core/events/ReactiveProperty.h"
#include "meta/rewards/goals/CacheData.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/records/RewardResult.h"

struct AchievementBalanceData;
struct AchievementsSequenceBalanceData;
struct AchievementsSequenceData;
class ConditionChecker;
struct ConditionResult;
class GiveRewardHelper;
class Icon;
struct PlayerState;
class ResourcesProvider;
class StatModule;

struct AchievementViewData {
    std::string title, description;
    std::shared_ptr<Icon> icon;
};

/// A sequence of achievements. The player can reach only one at a time.
class AchievementsSequenceModel {
public:
    /// What every sequence needs from the rest of the game.
    struct Services {
        PlayerState& playerState;
        const ConditionChecker& conditionChecker;
        GiveRewardHelper& giveRewardHelper;
        const ResourcesProvider& resourcesProvider;
        StatModule& statModule;
    };
    using ReportDone = std::function<void(const std::string& id, const ConditionResult&)>;

    /// Throws when the balance has errors in this sequence.
    AchievementsSequenceModel(const AchievementsSequenceBalanceData&, Services, ReportDone,
                              std::function<void()> onClaim);
    AchievementsSequenceModel(const AchievementsSequenceModel&) = delete;

    const std::string id;
    ReactiveProperty<int> CurrentProgress, TargetProgress;
    ReactiveProperty<float> ProgressFraction;
    /// When this changes, the saved stage and `RewardModel` have been updated already.
    ReactiveProperty<int> CurrentStage;
    ReactiveProperty<bool> CanClaim;
    std::optional<CommonRewardModel> RewardModel;  ///< empty when its chest can't be rolled

    AchievementsSequenceData& CurrentAchievementSequenceData() const;
    const AchievementBalanceData& CurrentAchievementInProgression() const;
    bool IsFinished() const;  ///< also true when the saved stage is beyond the last one

    void CheckIsDone();
    ClaimRewardResult Claim();
    const AchievementViewData& ViewData();
    bool IsCacheValid(const CacheData&) const;
    /// Reads the stage from the saved state.
    void FillOnStart();

private:
    ConditionResult Evaluate() const;
    void UpdateReward();
    void FinalizeReward();
    void ReportClaim();
    void CheckGoNextStage();

    const AchievementsSequenceBalanceData& m_achievementsSequenceBalanceData;
    Services services;
    ReportDone m_reportAchievementDone;
    std::function<void()> m_onClaim;
    std::optional<std::pair<CacheData, AchievementViewData>> m_cachedViewData;
};
