#pragma once

#include "meta/rewards/goals/AchievementsSequenceModel.h"
#include "meta/rewards/goals/BusyRetry.h"

struct AchievementsBalanceData;
struct BalanceData;
class TriggersModule;

/// Keeps the chains of achievements, and knows whether one of them can be claimed. It counts nothing itself.
class AchievementsModule {
public:
    using Models = std::vector<std::shared_ptr<AchievementsSequenceModel>>;

    AchievementsModule(const BalanceData&, AchievementsSequenceModel::Services, const UserBusyDecider&,
                       TriggersModule&);

    Models AchievementsSequenceModels;  ///< in the order of the balance

    /// For whoever shows them: the module itself works on when it is off.
    bool IsModuleTurnedOn() const;
    bool ValidConfig() const;
    bool CheckOpenConditions() const;
    bool CanClaimAnyAchievement() const { return m_canClaimCache.Value(); }
    /// Those that can be claimed first, then the farthest.
    const Models& GetUnfinishedAchievementsSequenceModels();

    /// Checks every chain; in a battle, after it.
    void RecalculateIntent();
    /// The saved state has become another one.
    void Reload();
    void Dispose();

    Handle SubscribeAnyClaim(std::function<void()> callback) { return m_onAnyClaimCallbacks.Subscribe(callback); }
    /// At every check that finds a chain's condition met.
    Handle SubscribeAchievementDone(std::function<void(AchievementsSequenceModel&)> callback) {
        return m_achievementDoneSubscribers.Subscribe(callback);
    }
    /// Hears only of changes.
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
