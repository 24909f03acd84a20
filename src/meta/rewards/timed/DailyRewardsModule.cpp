#include "meta/rewards/timed/DailyRewardsModule.h"

#include "core/GrantStep.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Error.h"
#include "engine/base/Guarded.h"
#include "engine/base/Number.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "meta/triggers/TriggersModule.h"
#include "online/analytics/DailyRewardsStatData.h"
#include "online/analytics/StatModule.h"
#include "state/gear/EquipGear.h"
#include "state/records/PlayerState.h"

DailyRewardsModule::DailyRewardsModule(PlayerState& playerState, const BalanceData& balanceData,
                                       const ConditionChecker& conditionChecker, TriggersModule& triggersModule,
                                       ApplicationLifecycle& lifecycle, TrustedTimeService& time,
                                       StatModule& statModule, GiveRewardHelper& giveRewardHelper)
    : m_playerState(playerState),
      m_balanceData(balanceData),
      daily(balanceData.economyBalanceData.dailyReward),
      m_conditionChecker(conditionChecker),
      m_statModule(statModule),
      m_giveRewardHelper(giveRewardHelper) {
    try {
        CheckBalance();
        SettleSavedDay();
        Model.emplace(GetCurrentProgression(), playerState);
        m_delayedUpdate.Follow(lifecycle, time, [this] { Dispose(); });
        disposables += triggersModule.SubscribeTriggers([this](auto&, auto&) { RecalculateRewardAvailableRightNow(); },
                                                        daily.triggers);
        Dispose();
    } catch (const std::exception& error) {
        Log::Warning(std::string("no daily rewards: ") + error.what());
        m_statModule.ReportError(error);
        m_moduleEmergencyOff = true;
    }
}

void DailyRewardsModule::CheckBalance() const {
    if (daily.progressions.empty()) throw Error("the balance has no progression");
    for (auto& id : daily.conditions)
        if (!m_balanceData.economyBalanceData.conditions.contains(id)) throw Error("unknown condition " + id);
    for (auto& progression : daily.progressions) {
        if (progression.elements.empty()) throw Error("a progression has no days");
        for (auto& day : progression.elements) RewardBalanceCheck::Require({day});
    }
}

// ---- The player's position in the progression

DailyRewardsData& DailyRewardsModule::Saved() const {
    return m_playerState.economyData->dailyRewardData;
}

const DailyRewardProgressionBalanceData& DailyRewardsModule::GetCurrentProgression() const {
    auto key = std::size_t(Saved().currentProgressionKey);
    return daily.progressions.at(key < daily.progressions.size() ? key : 0);
}

/// Corrects invalid values of the saved position. After the last day of a progression, starts the next one.
void DailyRewardsModule::SettleSavedDay() {
    auto& saved = Saved();
    // If the last reward was claimed by an older version of the game, even on another device, only the time stamp was
    // saved. Then the day is calculated from it.
    saved.lastGetRewardDay =
        std::max(saved.lastGetRewardDay, TimeUtils::LocalDay(double(saved.lastGetRewardTimeStamp)));
    saved.currentProgressionStep = std::max(0, saved.currentProgressionStep);
    if (saved.currentProgressionStep < int(GetCurrentProgression().elements.size())) return;
    saved.currentProgressionStep = 0;
    CountUp(saved.currentProgressionKey);
}

void DailyRewardsModule::Reload() {
    if (m_moduleEmergencyOff) return;
    SettleSavedDay();
    Model->ChangeProgression(GetCurrentProgression(), Saved().currentProgressionStep);
    Dispose();
}

// ---- Whether a reward is available

bool DailyRewardsModule::IsModuleTurnedOn() const {
    return TimeUtils::isTimeTrusted() && !m_moduleEmergencyOff && CheckOpenConditions();
}

bool DailyRewardsModule::CheckOpenConditions() const {
    return m_conditionChecker.CheckCommon(daily.conditions).IsSatisfied;
}

/// Calculated from the local date of the last claim, so that the player can't get the next reward
/// earlier by changing the time zone.
std::int64_t DailyRewardsModule::NextDailyRewardAvailableTime() const {
    DateTime midnight = std::chrono::sys_days(std::chrono::days(Saved().lastGetRewardDay)) + std::chrono::days(1);
    return std::int64_t(TimeUtils::GetStampFromTime(TimeUtils::LocalToUTC(midnight)));
}

bool DailyRewardsModule::RewardAvailableByTime() const {
    return NextDailyRewardAvailableTime() < TimeUtils::Now();
}

/// If the last reward was claimed while the device's clock was ahead, its date is in the future, and the player would
/// have to wait until then for the next one. Corrects such a date, but only if the current time is trusted. A date that
/// is only one or two days ahead can be right, if the player has changed the time zone.
void DailyRewardsModule::SettleFutureDay() {
    int today = TimeUtils::LocalDay(double(TimeUtils::Now()));
    if (!TimeUtils::isTimeTrusted() || Saved().lastGetRewardDay <= today + TimeUtils::daysBetweenZones) return;
    Saved().lastGetRewardDay = today;
    Saved().lastGetRewardTimeStamp = std::min(Saved().lastGetRewardTimeStamp, TimeUtils::Now());
}

void DailyRewardsModule::RecalculateRewardAvailableRightNow() {
    RewardAvailableRightNow.SetValue(IsModuleTurnedOn() && RewardAvailableByTime());
}

void DailyRewardsModule::Dispose() {
    SettleFutureDay();
    m_delayedUpdate.Cancel();
    ScheduleRecalculateAvailable();
    RecalculateRewardAvailableRightNow();
}

void DailyRewardsModule::ScheduleRecalculateAvailable() {
    constexpr double safelyAfter = 100;
    auto wait = WrappingDifference(NextDailyRewardAvailableTime(), TimeUtils::Now());
    if (wait >= 0) m_delayedUpdate.Add(float(wait) + safelyAfter, [this] { RecalculateRewardAvailableRightNow(); });
}

// ---- Claiming the reward

void DailyRewardsModule::CollectRewardIntent(const std::function<void(CollectRewardResult)>& callback) {
    if (std::exchange(m_inputBlocked, true)) return;
    Scheduler::AfterFrame(
        [self = Ref<DailyRewardsModule>(this)] {
            if (self) self->m_inputBlocked = false;
        },
        1);
    auto result = Collect();
    if (callback) callback(result);
}

CollectRewardResult DailyRewardsModule::Collect() {
    if (!IsModuleTurnedOn()) {
        Log::Error("No trusted time");
        return CollectRewardFailReason::noInternetOrInconsistentTime;
    }
    if (!RewardAvailableRightNow.Value()) {
        Log::Error("No time");
        return CollectRewardFailReason::noTime;
    }
    try {
        FinalizeReward(Model->CurrentRewardModel.value());
        return true;
    } catch (...) {
        Log::Caught("the daily reward");
        return CollectRewardFailReason::unhandledException;
    }
}

void DailyRewardsModule::FinalizeReward(const CommonRewardModel& bundle) {
    GrantStep step;
    m_giveRewardHelper.GiveReward(bundle, CurrencyEarnedSources::daily_reward);
    Guarded("the report of the daily reward", [&] { ReportDailyReward(bundle); });
    AfterGetReward();
}

void DailyRewardsModule::AfterGetReward() {
    Saved().lastGetRewardTimeStamp = TimeUtils::Now();
    Saved().lastGetRewardDay = TimeUtils::LocalDay(double(TimeUtils::Now()));
    ++Saved().currentProgressionStep;
    SettleSavedDay();
    Model->ChangeProgression(GetCurrentProgression(), Saved().currentProgressionStep);
    m_onAnyClaim.Raise();
    Dispose();
}

void DailyRewardsModule::ReportDailyReward(const CommonRewardModel& bundle) {
    DailyRewardsStatData data;
    data.id = std::to_string(WrappingSum(Saved().currentProgressionKey, 1));
    data.day = Model->CurrentStepNumber.Value() + 1;
    data.coins = bundle.SoftAmount;
    data.gems = bundle.HardAmount;
    data.keys = bundle.KeysAmount;
    if (bundle.hasChest()) data.chest = bundle.LootboxModel.name;
    if (auto parts = bundle.Pieces(); !parts.empty())
        data.heroTokens = StatModule::Counts{{parts[0].first, parts[0].second}};
    if (bundle.gearsAmount > 0) data.gear.emplace();
    for (auto& gear : bundle.Gears()) data.gear->push_back(EquipGear::GetStatId(gear.id, gear.gearQuality, 1));
    if (auto receipts = bundle.Receipts(); !receipts.empty())
        data.receipts = StatModule::Counts{{std::string(NameOf(receipts[0].scrollsType)), receipts[0].scrollsCount}};
    m_statModule.ReportDailyRewardClaimed(data);
}
