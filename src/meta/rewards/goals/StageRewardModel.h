#pragma once

#include <functional>
#include <optional>

#include "meta/rewards/goals/CacheData.h"
#include "settings/balance/ConditionBalanceData.h"
#include "settings/balance/StageRewardsBalanceData.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/records/RewardResult.h"

class ConditionChecker;
class GiveRewardHelper;
struct PlayerState;
struct StagePointerData;
class StatModule;

struct StageRewardViewData {
    std::string conditionLabelMiddle, stageLabel, chapterLabel, conditionLabelLong, conditionLabelShort;
    std::vector<RewardElementBalanceData> reward;
};

/// The reward for completing a certain stage, which the player does by reaching the next one.
class StageRewardModel {
public:
    /// Modules that all stage rewards share.
    struct Services {
        PlayerState& playerState;
        const ConditionChecker& conditionChecker;
        GiveRewardHelper& giveRewardHelper;
        StatModule& statModule;
    };

    /// Rolls the content of the reward's chest, if it has one. Throws when that fails.
    StageRewardModel(const StageRewardBalanceData&, int sectionsPerChapter, bool aboutHardMode, Services,
                     std::function<void()> onClaim);

    const CommonRewardModel commonRewardModel;

    bool IsDone() const;
    bool IsClaimed() const;  ///< also if a later reward was claimed
    bool CanClaim() const { return !IsClaimed() && IsDone(); }
    ClaimRewardResult ClaimIntent();
    /// The last stage whose reward was claimed, in the current mode: normal or hard.
    StagePointerData& CurrentLastClaimedStage() const;

    const ::StageRewardViewData& StageRewardViewData();
    static bool IsCacheValid(const CacheData& cacheData) { return cacheData == CacheData::Now(cacheData.stageIndex); }

private:
    void CreateCondition(int sectionsPerChapter, bool aboutHardMode);
    void FinalizeClaim();
    void GiveReward();
    void RecordClaim();

    const StageRewardBalanceData& stageRewardBalanceData;
    Services services;
    std::function<void()> onClaim;
    ConditionBalanceData successCondition;
    std::optional<std::pair<CacheData, ::StageRewardViewData>> cachedStageRewardViewData;
};
