#pragma once

#include "core/events/ReactiveProperty.h"
#include "meta/rewards/goals/BusyRetry.h"
#include "meta/rewards/goals/StageRewardModel.h"

struct BalanceData;
class DataSyncModule;
class TriggersModule;

/// Owns the stage rewards of the normal and of the hard mode. All functions refer to the current mode.
class StageRewardsModule {
public:
    using Models = std::vector<std::shared_ptr<StageRewardModel>>;

    StageRewardsModule(const BalanceData&, StageRewardModel::Services, const UserBusyDecider&, TriggersModule&,
                       DataSyncModule*);

    ReactiveProperty<bool> HasReward;

    bool IsModuleTurnedOn() const;
    bool ValidConfig() const;
    bool CheckOpenConditions() const;

    // These three functions throw when the module is off
    const Models& GetStageRewardModels() const;  ///< in the order of their stages
    int CurrentFocusedStageRewardIndex() const;  ///< the first one that isn't claimed or, if all are, the last one
    std::shared_ptr<StageRewardModel> CurrentFocusedStageReward() const;

    /// Updates `HasReward`. During a battle, this waits until it has ended.
    void RecalculateIntent();
    /// Updates the rewards after the saved state was replaced.
    void Reload();
    Handle SubscribeClaim(std::function<void()> action) { return onClaim.Subscribe(std::move(action)); }

private:
    void CreateModels();
    Models ModelsOf(const std::vector<StageRewardBalanceData>&, bool aboutHardMode);
    void Subscribe(TriggersModule&, DataSyncModule*);
    void OnClaim();

    const StageRewardsBalanceData& stageRewardsBalanceData;
    StageRewardModel::Services services;
    Models stageRewardModels, stageRewardHardModeModels;
    Signal<> onClaim;
    Signal<> syncInitHook;
    BusyRetry scheduledRecalculate;
    Disposables subscribers;
};
