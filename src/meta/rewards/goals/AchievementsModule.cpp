/*
 * Keeps the achievement sequences and the shared claim flag up to date. Triggers, claims, reloads
 * and requests for the sorted list all lead to RecalculateIntent, which checks each sequence,
 * refreshes the flag and marks the sorted list as stale. While the player is busy, that work is
 * put off and the values of the last calculation stay in use.
 */
#include "meta/rewards/goals/AchievementsModule.h"

#include <algorithm>

#include "meta/conditions/ConditionChecker.h"
#include "meta/triggers/TriggersModule.h"
#include "settings/flags/ABProviderModule.h"

AchievementsModule::AchievementsModule(const BalanceData& balanceData, AchievementsSequenceModel::Services services,
                                       const UserBusyDecider& userBusyDecider, TriggersModule& triggersModule)
    : m_achievementsBalanceData(balanceData.economyBalanceData.achievementsBalanceData),
      m_conditionChecker(services.conditionChecker),
      m_scheduledRecalculate(userBusyDecider) {
    // The models must exist before the first calculation, which goes through them.
    CreateModels(services);
    RecalculateIntent();
    if (ValidConfig())
        m_subscribes += triggersModule.SubscribeTriggers([this](auto&, auto&) { RecalculateIntent(); },
                                                         m_achievementsBalanceData.triggers);
}

void AchievementsModule::CreateModels(AchievementsSequenceModel::Services services) {
    for (auto& chain : m_achievementsBalanceData.achievementsSequences) {
        if (chain.disabled) continue;
        // A sequence whose constructor throws is left out with a warning, and the others still
        // work.
        try {
            AchievementsSequenceModels.push_back(std::make_shared<AchievementsSequenceModel>(
                chain, services, [this](auto& id, auto&) { ReportAchievementDone(id); }, [this] { OnAnyClaim(); }));
        } catch (const std::exception& error) {
            Log::Warning("no achievement " + chain.id + ": " + error.what());
        }
    }
}

// Drops the postponed retry and the trigger subscriptions, which both call back into this object.
void AchievementsModule::Dispose() {
    m_scheduledRecalculate.Dispose();
    m_subscribes.Dispose();
}

bool AchievementsModule::IsModuleTurnedOn() const {
    return ABProviderModule::GetAchievementsEnabled() && ValidConfig() && CheckOpenConditions();
}

bool AchievementsModule::ValidConfig() const {
    return !m_achievementsBalanceData.achievementsSequences.empty();
}

bool AchievementsModule::CheckOpenConditions() const {
    return m_conditionChecker.CheckCommon(m_achievementsBalanceData.conditions).IsSatisfied;
}

void AchievementsModule::RecalculateIntent() {
    if (m_scheduledRecalculate.Postpones([this] { RecalculateIntent(); })) return;
    bool any = false;
    for (auto& chain : AchievementsSequenceModels) {
        // Runs for every sequence, even once `any` is true, because it also updates the progress
        // and reports reached goals.
        chain->CheckIsDone();
        any = any || chain->CanClaim.Value();
    }
    m_sortedAchievementsCacheIsValid = false;
    m_canClaimCache.SetValue(any);
}

void AchievementsModule::Reload() {
    // The stages must be read first, since the check below evaluates the goal of the saved stage.
    for (auto& chain : AchievementsSequenceModels) chain->FillOnStart();
    RecalculateIntent();
}

const AchievementsModule::Models& AchievementsModule::GetUnfinishedAchievementsSequenceModels() {
    RecalculateIntent();
    // RecalculateIntent clears the flag unless it was postponed. So the cached list is returned
    // only while the player is busy, and otherwise it is built anew.
    if (std::exchange(m_sortedAchievementsCacheIsValid, true)) return sortedAchievementsCache;
    sortedAchievementsCache = AchievementsSequenceModels;
    std::erase_if(sortedAchievementsCache, [](auto& chain) { return chain->IsFinished(); });
    // Compares the claim flag first and then the progress: (true, 1.0) comes before (false, 0.8),
    // and that before (false, 0.3). Ties keep the order of the balance.
    std::ranges::stable_sort(sortedAchievementsCache, std::greater(), [](auto& chain) {
        return std::pair(chain->CanClaim.Value(), chain->ProgressFraction.Value());
    });
    return sortedAchievementsCache;
}

void AchievementsModule::ReportAchievementDone(const std::string& id) {
    for (auto& chain : AchievementsSequenceModels)
        if (chain->id == id) return m_achievementDoneSubscribers.Raise(*chain);
}

// Called at the end of a claim, when the sequence has already moved on. The claim flag of the
// module is refreshed only after the callbacks, so they can still see its earlier value.
void AchievementsModule::OnAnyClaim() {
    m_onAnyClaimCallbacks.Raise();
    RecalculateIntent();
}
