#pragma once

#include "meta/rewards/goals/AchievementsSequenceModel.h"
#include "meta/rewards/goals/BusyRetry.h"

struct AchievementsBalanceData;
struct BalanceData;
class TriggersModule;

/// Owns the sequences of achievements, and tells whether one has a reward to claim. Other
/// modules count what the player does.
class AchievementsModule {
public:
    using Models = std::vector<std::shared_ptr<AchievementsSequenceModel>>;

    AchievementsModule(const BalanceData&, AchievementsSequenceModel::Services, const UserBusyDecider&,
                       TriggersModule&);

    Models AchievementsSequenceModels;  ///< in the order in which the balance lists them

    /// Whether the views show achievements. If not, the module still updates its sequences.
    bool IsModuleTurnedOn() const;
    bool ValidConfig() const;
    bool CheckOpenConditions() const;
    bool CanClaimAnyAchievement() const { return m_canClaimCache.Value(); }
    /// Sequences with a reward to claim come first, then those with the most progress.
    const Models& GetUnfinishedAchievementsSequenceModels();

    /// Checks all sequences. During a battle, this waits until it has ended.
    void RecalculateIntent();
    /// Updates all sequences after the saved state was replaced.
    void Reload();
    void Dispose();

    Handle SubscribeAnyClaim(std::function<void()> callback) { return m_onAnyClaimCallbacks.Subscribe(callback); }
    /// `callback` is called each time when a check finds that the current goal of a sequence is reached.
    Handle SubscribeAchievementDone(std::function<void(AchievementsSequenceModel&)> callback) {
        return m_achievementDoneSubscribers.Subscribe(callback);
    }
    /// `callback` is called only when the value changes.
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
