#pragma once

#include "meta/rewards/goals/AchievementsSequenceModel.h"
#include "meta/rewards/goals/BusyRetry.h"

struct AchievementsBalanceData;
struct BalanceData;
class TriggersModule;

/// Holds the sequences of achievements, and tells whether one can be claimed. Other modules count the player's actions.
class AchievementsModule {
public:
    using Models = std::vector<std::shared_ptr<AchievementsSequenceModel>>;

    AchievementsModule(const BalanceData&, AchievementsSequenceModel::Services, const UserBusyDecider&,
                       TriggersModule&);

    Models AchievementsSequenceModels;  ///< in the order of the balance

    /// For views: when it is off, the module still updates its sequences.
    bool IsModuleTurnedOn() const;
    bool ValidConfig() const;
    bool CheckOpenConditions() const;
    bool CanClaimAnyAchievement() const { return m_canClaimCache.Value(); }
    /// Sequences with a reward to claim first, then by progress.
    const Models& GetUnfinishedAchievementsSequenceModels();

    /// Checks all sequences; during a battle, this waits for its end.
    void RecalculateIntent();
    /// Updates the sequences after the saved state was replaced.
    void Reload();
    void Dispose();

    Handle SubscribeAnyClaim(std::function<void()> callback) { return m_onAnyClaimCallbacks.Subscribe(callback); }
    /// Called at every check that finds a sequence's current goal reached.
    Handle SubscribeAchievementDone(std::function<void(AchievementsSequenceModel&)> callback) {
        return m_achievementDoneSubscribers.Subscribe(callback);
    }
    /// Called only when the value changes.
    Handle SubscribeCanClaim(std::function<void(bool)> callback) { return m_canClaimCache.Subscribe(callback); }

private:
    void CreateModels(AchievementsSequenceModel::Services);
    void ReportAchievementDone(const std::string& id);
    void OnAnyClaim();

    const AchievementsBalanceData& m_achievementsBalanceData;
    const ConditionChecker& m_conditionChecker;
    Models sortedAchievementsCache;
    bool m_sortedAchievementsCacheIsValid = false;
    ReactiveProperty<bool> m_canClaimCache;
    Signal<AchievementsSequenceModel&> m_achievementDoneSubscribers;
    Signal<> m_onAnyClaimCallbacks;
    BusyRetry m_scheduledRecalculate;
    Disposables m_subscribes;
};
