#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "core/variables/CachedValue.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/records/RewardResult.h"

class Icon;

/// One reward on the track of a hero run.
struct HeroRunRewardModel {
    using Picture = CachedValue<std::shared_ptr<::Icon>>;

    /// Stands for no reward.
    HeroRunRewardModel() = default;
    HeroRunRewardModel(std::function<bool()> getIsClaimed, std::function<bool()> getClaimAllowed,
                       std::function<ClaimRewardResult()> claim, ::CommonRewardModel, Picture, int maxSection,
                       int sectionsPerWorld);

    std::function<bool()> GetIsClaimed, GetClaimAllowed;
    std::function<ClaimRewardResult()> Claim;
    mutable Picture Icon{[] { return nullptr; }};
    ::CommonRewardModel CommonRewardModel{std::vector<RewardElementBalanceData>()};
    int MaxSection = 0;  ///< it is his who has reached this one
    int World = 0;       ///< the stretch of the track that it lies on

    bool IsDefault() const { return !Claim; }
    bool IsClaimed() const { return GetIsClaimed(); }
    bool CanClaim() const { return GetClaimAllowed(); }
    ClaimRewardResult ClaimIntent() const { return Claim(); }
    std::shared_ptr<::Icon> GetIcon() const { return Icon.Value(); }
};

struct HeroRunGetIconHelper {
    /// What a bundle is shown as on the track. Energy, parts and abilities have no picture there.
    static std::shared_ptr<Icon> Get(const CommonRewardModel&);
};
