/*
 * Pays out two rewards: a free one that grows with the time since the last claim, and a premium
 * one for a fixed number of hours that costs gems or an ad view. Each has its own roll in the
 * player's saved state, which is brought up to date whenever the reward is read. Elapsed time
 * comes from the saved claim stamp, so a claim must calculate its reward before it records a new
 * stamp. Timers refresh the flags `CanClaim` and `PremiumAvailable`.
 */
#include "meta/rewards/timed/IdleRewardsModule.h"

#include <algorithm>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "meta/ads/AdvModule.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "meta/shop/ShopModule.h"
#include "online/analytics/StatModule.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CurrencyModule.h"
#include "state/records/PlayerState.h"

// The wait that is reported while the module is off: 788,923,800,000 ms, so a check for a wait of
// at most 0 fails.
constexpr IdleEarnings::Span neverInThisRun = std::chrono::years(25);

static IdleEarnings::Span HoursAsSpan(float hours) {
    return std::chrono::round<IdleEarnings::Span>(std::chrono::duration<double, std::ratio<3600>>(hours));
}

IdleRewardsModule::IdleRewardsModule(PlayerState& state, CurrencyModule& currencyModule, AdvModule& advModule,
                                     GiveRewardHelper& giveRewardHelper, StatModule& statModule,
                                     ApplicationLifecycle& lifecycle, TrustedTimeService& time)
    : state(state),
      currencyModule(currencyModule),
      advModule(advModule),
      giveRewardHelper(giveRewardHelper),
      statModule(statModule) {
    try {
        if (!IsValidConfig()) throw Error("the balance has no rates");
        ScheduleUpdateCanClaim();
        scheduledUpdates.Follow(lifecycle, time, [this] { ScheduleUpdateCanClaim(); });
        disposables += advModule.CanShow(placement).Subscribe([this](bool) { UpdateCanClaim(); });
    } catch (const std::exception& error) {
        Log::Warning(std::string("no idle rewards: ") + error.what());
        // Nothing sets this back, so the module stays off for the life of the object.
        moduleEmergencyOff = true;
    }
}

bool IdleRewardsModule::IsValidConfig() {
    return !Runtime::GameSettings().data.idleRewards.IdleRewardRanges.empty();
}

bool IdleRewardsModule::IsModuleTurnedOn() const {
    return TimeUtils::isTimeTrusted() && !moduleEmergencyOff;
}

// ---- The time since the last claim

/// Sets the time of the last claim to now, if there was no claim yet or if its time is in the future. That happens when
/// the device's clock was ahead. The player would have to wait until then for the next reward.
void IdleRewardsModule::CheckLastClaimTime() {
    // A stamp of 0 means that there was no claim. Without trusted time the stamp stays, since a
    // wrong clock could otherwise be saved.
    auto last = state.miscData.idleRewardClaimStamp;
    if ((last == 0 || last > TimeUtils::Now()) && TimeUtils::isTimeTrusted()) RecordClaim();
}

void IdleRewardsModule::RecordClaim() {
    state.miscData.idleRewardClaimStamp = TimeUtils::Now();
}

IdleEarnings::Span IdleRewardsModule::Elapsed() const {
    return std::max(Span(0), Span(WrappingDifference(TimeUtils::Now(), state.miscData.idleRewardClaimStamp)));
}

IdleEarnings::Span IdleRewardsModule::DelayFromLastClaim() const {
    return std::min(Elapsed(), HoursAsSpan(Runtime::GameSettings().data.idleMaxInterval));
}

float IdleRewardsModule::GetIdleProgress() const {
    auto longest = HoursAsSpan(Runtime::GameSettings().data.idleMaxInterval);
    // A longest time of 0 counts as full progress, which also avoids a division by zero. With 8
    // hours as the limit, 2 hours give 0.25.
    return longest > Span(0) ? float(double(DelayFromLastClaim().count()) / double(longest.count())) : 1;
}

std::int64_t IdleRewardsModule::MSBeforeCanClaim() {
    if (!IsModuleTurnedOn()) return neverInThisRun.count();
    // Can write the claim stamp, so even HasReward() can change saved state. It comes first
    // because Elapsed() reads that stamp. With a minimum of 1 hour, 20 minutes away leave
    // 2,400,000 ms.
    CheckLastClaimTime();
    return std::max(Span(0), HoursAsSpan(Runtime::GameSettings().data.idleMinInterval) - Elapsed()).count();
}

std::int64_t IdleRewardsModule::MSBeforeCanPremium() const {
    return IsModuleTurnedOn() ? ToInt(advModule.MillisecondsToCooldown(placement)) : neverInThisRun.count();
}

void IdleRewardsModule::UpdateCanClaim() {
    CanClaim.SetValue(HasReward());
    PremiumAvailable.SetValue(HasPremiumReward());
}

void IdleRewardsModule::ScheduleUpdateCanClaim() {
    UpdateCanClaim();
    // Timers from the last call hold old waits, so they go before new ones are added. While the
    // module is off, none are added.
    scheduledUpdates.Cancel();
    if (!IsModuleTurnedOn()) return;
    // The waits are fixed at this moment. Code that changes the claim stamp or the ad's cooldown
    // has to call this function again.
    for (auto wait : {MSBeforeCanClaim(), MSBeforeCanPremium()})
        scheduledUpdates.Add(double(wait), [this] { UpdateCanClaim(); });
}

// ---- The free reward

/// Updates the saved roll for `time`. If the balance doesn't contain a hero any more, his parts can't be granted,
/// so they are replaced by others.
static CommonRewardModel RollOn(std::optional<IdleEarnings::Roll>& saved, IdleEarnings::Span time) {
    // Has to run before GenerateReward(), which keeps the parts and receipts that it finds in the
    // roll.
    if (saved) std::erase_if(*saved, [](auto& element) { return !RewardBalanceCheck::FaultsOf({element}).empty(); });
    saved = IdleEarnings::GenerateReward(time, saved);
    return CommonRewardModel(*saved);
}

CommonRewardModel IdleRewardsModule::CurrentIdleReward() {
    return RollOn(state.idleRewardsData->RolledReward, DelayFromLastClaim());
}

CollectRewardResult IdleRewardsModule::ClaimIntent() {
    // The order of the checks decides the reason. HasReward() is also false in the first two
    // cases, so they are tested before it.
    if (!TimeUtils::isTimeTrusted()) return CollectRewardFailReason::noInternetOrInconsistentTime;
    if (moduleEmergencyOff) return CollectRewardFailReason::unhandledException;
    if (!HasReward()) return CollectRewardFailReason::noTime;
    GrantStep step;
    // Has to run before RecordClaim(), which sets the elapsed time back to 0 and would shrink the
    // reward. If it throws, the old stamp stays.
    FinalizeClaim();
    RecordClaim();
    ScheduleUpdateCanClaim();
    return true;
}

void IdleRewardsModule::FinalizeClaim() {
    auto bundle = CurrentIdleReward();
    giveRewardHelper.GiveReward(bundle, CurrencyEarnedSources::idle_reward);
    ReportFinalize(bundle, IdleClaimType::free);
    // Without this, the next reward would keep the parts and receipts of the claimed one.
    state.idleRewardsData->RolledReward.reset();
}

void IdleRewardsModule::ReportFinalize(const CommonRewardModel& bundle, IdleClaimType type) {
    try {
        StatModule::Counts heroTokens, materials;
        for (auto& [hero, count] : bundle.Pieces()) heroTokens[hero] = count;
        for (auto& [gearType, count] : bundle.Receipts()) materials[std::string(NameOf(gearType))] = count;
        statModule.ReportIdleReward(type, bundle.SoftAmount, bundle.KeysAmount, heroTokens, materials);
    } catch (...) {
        // The reward is already granted, so a failed report must not stop the caller's remaining
        // steps.
        Log::Caught("the report of the idle reward");
    }
}

// ---- The premium reward

IdleEarnings::Span IdleRewardsModule::PremiumDelay() {
    return HoursAsSpan(Runtime::GameSettings().data.idleRewardPremiumTime);
}

int IdleRewardsModule::PremiumGemsPrice() {
    return Runtime::GameSettings().data.idleRewardPremiumPrice;
}

int IdleRewardsModule::GetGemsDelta() const {
    // Fractions of a gem don't count: with 99.9 gems and a price of 100, the result is -1 and the
    // player can't pay.
    return ToInt(std::trunc(double(currencyModule.GetCurrency(CurrencyType::Hard))) - PremiumGemsPrice());
}

bool IdleRewardsModule::IdlePremiumAllowed() const {
    return advModule.CanShowIgnoreAdAvailable(placement);
}

CommonRewardModel IdleRewardsModule::CurrentIdlePremiumReward() {
    return RollOn(state.idleRewardsData->RolledPremiumReward, PremiumDelay());
}

void IdleRewardsModule::PurchaseIdlePremiumIntent(Callback callback) {
    // Checks the price again when it runs, because after the popup the gems can differ and the
    // module may be gone.
    auto buyIfPossible = [self = Ref<IdleRewardsModule>(this), callback] {
        bool canPay = self && self->CanPurchasePremium();
        if (canPay) self->FinalizeIdlePremium(IdleClaimType::for_gems);
        if (callback) callback(canPay);
    };
    if (CanPurchasePremium()) return buyIfPossible();
    GameServices::Shop().OpenShopOrigin = OpenShopOrigin::idle_reward;
    // The popup gets the missing amount as a positive number: with 30 gems and a price of 50,
    // GetGemsDelta() is -20 and the popup gets 20.
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Gems, ToInt(-double(GetGemsDelta())), buyIfPossible);
}

void IdleRewardsModule::AdvIdlePremiumIntent(Callback callback) {
    advModule.Show(placement, [self = Ref<IdleRewardsModule>(this), callback](bool wasSeen) {
        if (wasSeen && self) self->GiveReward(IdleClaimType::for_ad);
        if (callback) callback(wasSeen && self);
    });
}

void IdleRewardsModule::FinalizeIdlePremium(IdleClaimType type) {
    GiveRewardHelper::Check(CurrentIdlePremiumReward());  // before the player pays, since it can throw
    GrantStep step;
    PayOff();
    GiveReward(type);
}

void IdleRewardsModule::PayOff() {
    currencyModule.Spend(CurrencyType::Hard, float(PremiumGemsPrice()));
}

void IdleRewardsModule::GiveReward(IdleClaimType type) {
    GrantStep step;
    // For a purchase with gems, this continues the roll that FinalizeIdlePremium() has checked and
    // saved, so the parts stay the same.
    auto bundle = CurrentIdlePremiumReward();
    giveRewardHelper.GiveReward(bundle, CurrencyEarnedSources::idle_reward);
    // Buying the reward for gems also counts as a view of its ad. For an ad, Show() has already counted the view.
    if (type != IdleClaimType::for_ad) advModule.OnPlacementShowDone(placement);
    // Has to follow the counted view, because the premium timer depends on the ad's cooldown.
    ScheduleUpdateCanClaim();
    ReportFinalize(bundle, type);
    if (type != IdleClaimType::free) state.idleRewardsData->RolledPremiumReward.reset();
}
