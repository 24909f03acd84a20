#pragma once

#include "core/events/ReactiveProperty.h"
#include "meta/rewards/timed/FlagTimers.h"
#include "meta/rewards/timed/IdleEarnings.h"
#include "online/analytics/RewardOrigins.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/records/RewardResult.h"

class AdvModule;
class CurrencyModule;
class GiveRewardHelper;
struct PlayerState;
class StatModule;

/// Pays what the player's absence has earned, and some hours more for an ad or for gems: the premium.
class IdleRewardsModule : public IdleEarnings, public Mortal {
public:
    using Callback = std::function<void(bool success)>;
    static constexpr const char* placement = "idleReward";

    IdleRewardsModule(PlayerState&, CurrencyModule&, AdvModule&, GiveRewardHelper&, StatModule&, ApplicationLifecycle&,
                      TrustedTimeService&);

    ReactiveProperty<bool> CanClaim, PremiumAvailable;
    bool IsModuleTurnedOn() const;
    static bool IsValidConfig();
    void UpdateCanClaim();
    /// Also plans it for when the waits are over.
    void ScheduleUpdateCanClaim();

    // The free reward

    /// Rolls it up to now, and keeps the roll.
    CommonRewardModel CurrentIdleReward();
    CollectRewardResult ClaimIntent();
    /// No longer than an absence earns.
    Span DelayFromLastClaim() const;
    Span MistleTime() const { return DelayFromLastClaim(); }
    float GetIdleProgress() const;
    std::int64_t MSBeforeCanClaim();
    bool HasReward() { return IsModuleTurnedOn() && MSBeforeCanClaim() <= 0; }

    // The premium

    CommonRewardModel CurrentIdlePremiumReward();
    void PurchaseIdlePremiumIntent(Callback);
    void AdvIdlePremiumIntent(Callback);
    /// Takes the price and grants it, as one step.
    void FinalizeIdlePremium(IdleClaimType);
    static Span PremiumDelay();
    static int PremiumGemsPrice();
    int GetGemsDelta() const;  ///< what he would have left
    bool CanPurchasePremium() const { return GetGemsDelta() >= 0; }
    bool IdlePremiumAllowed() const;  ///< whether or not an ad is loaded
    std::int64_t MSBeforeCanPremium() const;
    bool HasPremiumReward() const { return IsModuleTurnedOn() && MSBeforeCanPremium() <= 0; }

private:
    Span Elapsed() const;
    void CheckLastClaimTime();
    void FinalizeClaim();
    void RecordClaim();
    void PayOff();
    void GiveReward(IdleClaimType);
    void ReportFinalize(const CommonRewardModel&, IdleClaimType);

    PlayerState& state;
    CurrencyModule& currencyModule;
    AdvModule& advModule;
    GiveRewardHelper& giveRewardHelper;
    StatModule& statModule;
    bool moduleEmergencyOff = false;
    FlagTimers scheduledUpdates;
    Disposables disposables;
};
