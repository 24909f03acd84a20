#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/variables/CachedValue.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/records/RewardResult.h"

class Icon;

/// One reward on the hero run's track.
struct HeroRunRewardModel {
    using Picture = CachedValue<std::shared_ptr<::Icon>>;

    /// Means that there is no reward.
    HeroRunRewardModel() = default;
    HeroRunRewardModel(std::function<bool()> getIsClaimed, std::function<bool()> getClaimAllowed,
                       std::function<ClaimRewardResult()> claim, ::CommonRewardModel, Picture, int maxSection,
                       int sectionsPerWorld);

    std::function<bool()> GetIsClaimed, GetClaimAllowed;
    std::function<ClaimRewardResult()> Claim;
    mutable Picture Icon{[] { return nullptr; }};
    ::CommonRewardModel CommonRewardModel{std::vector<RewardElementBalanceData>()};
    int MaxSection = 0;  ///< the section that unlocks the reward
    int World = 0;       ///< the part of the track that it is on

    bool IsDefault() const { return !Claim; }
    bool IsClaimed() const { return GetIsClaimed(); }
    bool CanClaim() const { return GetClaimAllowed(); }
    ClaimRewardResult ClaimIntent() const { return Claim(); }
    std::shared_ptr<::Icon> GetIcon() const { return Icon.Value(); }
};

struct HeroRunGetIconHelper {
    /// The icon of a reward on the track. Energy, parts and abilities have none.
    static std::shared_ptr<Icon> Get(const CommonRewardModel&);
};
