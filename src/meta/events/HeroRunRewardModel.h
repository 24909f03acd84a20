#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/variables/CachedValue.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/records/RewardResult.h"

class Icon;

/// One of the rewards of a hero run event.
struct HeroRunRewardModel {
    using Picture = CachedValue<std::shared_ptr<::Icon>>;

    /// A default-constructed model means that there is no reward.
    HeroRunRewardModel() = default;
    HeroRunRewardModel(std::function<bool()> getIsClaimed, std::function<bool()> getClaimAllowed,
                       std::function<ClaimRewardResult()> claim, ::CommonRewardModel, Picture, int maxSection,
                       int sectionsPerWorld);

    std::function<bool()> GetIsClaimed, GetClaimAllowed;
    std::function<ClaimRewardResult()> Claim;
    mutable Picture Icon{[] { return nullptr; }};
    ::CommonRewardModel CommonRewardModel{std::vector<RewardElementBalanceData>()};
    int MaxSection = 0;  ///< index of the section that the player must reach to get the reward
    int World = 0;       ///< part of the track where the reward is shown; 0 is the first

    bool IsDefault() const { return !Claim; }
    bool IsClaimed() const { return GetIsClaimed(); }
    bool CanClaim() const { return GetClaimAllowed(); }
    ClaimRewardResult ClaimIntent() const { return Claim(); }
    std::shared_ptr<::Icon> GetIcon() const { return Icon.Value(); }
};

struct HeroRunGetIconHelper {
    /// The icon that shows the reward. Nullptr for energy, parts and abilities.
    static std::shared_ptr<Icon> Get(const CommonRewardModel&);
};
