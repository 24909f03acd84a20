/*
 * Builds a sorted list of reward models for each mode from the balance and keeps `HasReward` up to
 * date. Triggers, reloads and claims all lead to RecalculateIntent(), which looks for a claimable
 * model in the list of the active mode. The models call back into OnClaim() after a claim, which
 * also informs listeners and asks for a sync. The lists are readable only while the module is on,
 * so callers check IsModuleTurnedOn() first or handle the exception.
 */
#include "meta/rewards/goals/StageRewardsModule.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "meta/triggers/TriggersModule.h"
#include "online/sync/DataSyncModule.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"

StageRewardsModule::StageRewardsModule(const BalanceData& balanceData, StageRewardModel::Services services,
                                       const UserBusyDecider& userBusyDecider, TriggersModule& triggersModule,
                                       DataSyncModule* dataSyncModule)
    : stageRewardsBalanceData(balanceData.economyBalanceData.stageRewardsBalanceData),
      services(services),
      scheduledRecalculate(userBusyDecider) {
    Reload();
    if (ValidConfig()) Subscribe(triggersModule, dataSyncModule);
}

/// Creates new models, because a chest that was opened in the old state may not have been claimed in the new one.
void StageRewardsModule::Reload() {
    CreateModels();
    RecalculateIntent();
}

void StageRewardsModule::CreateModels() {
    // Without a valid config, both lists stay empty, which keeps IsModuleTurnedOn() false.
    if (!ValidConfig()) return;
    stageRewardModels = ModelsOf(stageRewardsBalanceData.rewardsSequence, false);
    stageRewardHardModeModels = ModelsOf(stageRewardsBalanceData.hardModeRewardsSequence, true);
}

StageRewardsModule::Models StageRewardsModule::ModelsOf(const std::vector<StageRewardBalanceData>& entries,
                                                        bool aboutHardMode) {
    // Sorts pointers instead of copies, because each model keeps a reference to its entry and a
    // local copy would be gone when this function returns.
    std::vector<const StageRewardBalanceData*> way;
    for (auto& entry : entries) way.push_back(&entry);
    std::ranges::stable_sort(way, {}, [](auto* entry) { return std::pair(entry->targetChapter, entry->targetStage); });
    Models models;
    for (auto* entry : way) {
        // A bad entry costs only its own reward. The list can therefore be shorter than the
        // config, and an index into it isn't an index into the config.
        try {
            RewardBalanceCheck::Require(entry->rewards);
            models.push_back(std::make_shared<StageRewardModel>(*entry, stageRewardsBalanceData.sectionsPerChapter,
                                                                aboutHardMode, services, [this] { OnClaim(); }));
        } catch (const std::exception& error) {
            Log::Warning(fmt::format("no reward at {}-{}: {}", entry->targetChapter, entry->targetStage, error.what()));
        }
    }
    return models;
}

void StageRewardsModule::Subscribe(TriggersModule& triggersModule, DataSyncModule* dataSyncModule) {
    subscribers += triggersModule.SubscribeTriggers([this](auto&, auto&) { RecalculateIntent(); },
                                                    stageRewardsBalanceData.triggers);
    // Without a sync module, claims still work and the triggers stay subscribed; raising
    // `syncInitHook` just has no subscriber from here.
    if (!dataSyncModule) return;
    // AddSyncHook() gets this subscription, to dispose it together with the sync module, and returns the function that
    // the subscription calls.
    auto askForSync = std::make_shared<std::function<void()>>();
    *askForSync = dataSyncModule->AddSyncHook(syncInitHook.Subscribe([askForSync] { (*askForSync)(); }));
}

bool StageRewardsModule::IsModuleTurnedOn() const {
    // Tests the lists as well as the flag, because even a valid config gives an empty list if all
    // its entries were rejected.
    return ABProviderModule::GetStageRewardsEnabled() && !stageRewardModels.empty() &&
           !stageRewardHardModeModels.empty() && CheckOpenConditions();
}

bool StageRewardsModule::ValidConfig() const {
    return !stageRewardsBalanceData.rewardsSequence.empty() && !stageRewardsBalanceData.hardModeRewardsSequence.empty();
}

bool StageRewardsModule::CheckOpenConditions() const {
    return services.conditionChecker.CheckCommon(stageRewardsBalanceData.conditions).IsSatisfied;
}

const StageRewardsModule::Models& StageRewardsModule::GetStageRewardModels() const {
    if (IsModuleTurnedOn()) return services.playerState.hardMode.active ? stageRewardHardModeModels : stageRewardModels;
    constexpr const char* message = "Stage Rewards Module Disabled";
    Log::Error(message);
    throw Error(message);
}

int StageRewardsModule::CurrentFocusedStageRewardIndex() const {
    auto& models = GetStageRewardModels();
    // The search stops before the last model, so that one is the result when nothing earlier is
    // unclaimed. Of 5 models with 3 claimed, the index is 3; with 4 or all 5 claimed, it is 4. The
    // list can't be empty here, since GetStageRewardModels() would have thrown.
    return int(std::find_if(models.begin(), models.end() - 1, [](auto& model) { return !model->IsClaimed(); }) -
               models.begin());
}

std::shared_ptr<StageRewardModel> StageRewardsModule::CurrentFocusedStageReward() const {
    return GetStageRewardModels()[std::size_t(CurrentFocusedStageRewardIndex())];
}

void StageRewardsModule::RecalculateIntent() {
    if (scheduledRecalculate.Postpones([this] { RecalculateIntent(); })) return;
    // The order matters: GetStageRewardModels() throws while the module is off, so it may be
    // called only after the first test has passed.
    HasReward.SetValue(IsModuleTurnedOn() && std::ranges::any_of(GetStageRewardModels(), &StageRewardModel::CanClaim));
}

// Recalculates first, so that unless the update is postponed, listeners of the claim already see
// the new `HasReward`.
void StageRewardsModule::OnClaim() {
    RecalculateIntent();
    onClaim.Raise();
    syncInitHook.Raise();
}
