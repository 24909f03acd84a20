#pragma once

#include "meta/rewards/timed/DailyRewardProgressionModel.h"
#include "meta/rewards/timed/FlagTimers.h"
#include "state/records/RewardResult.h"

struct BalanceData;
class ConditionChecker;
struct DailyRewardsData;
class GiveRewardHelper;
class StatModule;
class TriggersModule;

/// One reward for each day, in local time, on which the player opens the game. If he misses a day, he loses nothing.
class DailyRewardsModule : public Mortal {
public:
    DailyRewardsModule(PlayerState&, const BalanceData&, const ConditionChecker&, TriggersModule&,
                       ApplicationLifecycle&, TrustedTimeService&, StatModule&, GiveRewardHelper&);

    std::optional<DailyRewardProgressionModel> Model;  ///< empty when the balance has errors
    ReactiveProperty<bool> RewardAvailableRightNow;

    bool IsModuleTurnedOn() const;
    bool CheckOpenConditions() const;
    /// The local midnight after the last claim.
    std::int64_t NextDailyRewardAvailableTime() const;
    bool RewardAvailableByTime() const;
    const DailyRewardProgressionBalanceData& GetCurrentProgression() const;

    /// A second call in the same frame is ignored, and its callback isn't called.
    void CollectRewardIntent(const std::function<void(CollectRewardResult)>& callback);
    Handle SubscribeAnyClaim(std::function<void()> callback) { return m_onAnyClaim.Subscribe(std::move(callback)); }

    /// Restarts the timer and updates `RewardAvailableRightNow`. In spite of its name, it doesn't end the module.
    void Dispose();
    /// Updates the progression after the saved state was replaced.
    void Reload();

private:
    DailyRewardsData& Saved() const;
    void CheckBalance() const;
    void SettleSavedDay();
    void SettleFutureDay();
    void ScheduleRecalculateAvailable();
    void RecalculateRewardAvailableRightNow();
    CollectRewardResult Collect();
    void FinalizeReward(const CommonRewardModel&);
    void AfterGetReward();
    void ReportDailyReward(const CommonRewardModel&);

    PlayerState& m_playerState;
    const BalanceData& m_balanceData;
    const DailyRewardBalanceData& daily;
    const ConditionChecker& m_conditionChecker;
    StatModule& m_statModule;
    GiveRewardHelper& m_giveRewardHelper;
    Signal<> m_onAnyClaim;
    bool m_moduleEmergencyOff = false, m_inputBlocked = false;
    FlagTimers m_delayedUpdate;
    Disposables disposables;
};
