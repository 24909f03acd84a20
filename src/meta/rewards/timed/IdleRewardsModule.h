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

/// Grants the reward for the time that the player was away. For an ad or for gems, he can get the premium reward,
/// which is worth some more hours.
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
    /// Updates `CanClaim` now, and again when its value can change.
    void ScheduleUpdateCanClaim();

    // The free reward

    /// Updates the saved roll to the current time and returns it.
    CommonRewardModel CurrentIdleReward();
    CollectRewardResult ClaimIntent();
    /// The time since the last claim, but at most the longest time that is rewarded.
    Span DelayFromLastClaim() const;
    Span MistleTime() const { return DelayFromLastClaim(); }
    float GetIdleProgress() const;
    std::int64_t MSBeforeCanClaim();
    bool HasReward() { return IsModuleTurnedOn() && MSBeforeCanClaim() <= 0; }

    // The premium reward

    CommonRewardModel CurrentIdlePremiumReward();
    void PurchaseIdlePremiumIntent(Callback);
    void AdvIdlePremiumIntent(Callback);
    /// Takes the price and grants the premium reward, in one `GrantStep`.
    void FinalizeIdlePremium(IdleClaimType);
    static Span PremiumDelay();
    static int PremiumGemsPrice();
    int GetGemsDelta() const;  ///< number of gems that the player has more than the price; negative if he can't pay it
    bool CanPurchasePremium() const { return GetGemsDelta() >= 0; }
    bool IdlePremiumAllowed() const;  ///< also true when no ad is loaded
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
