#pragma once

#include "core/events/Channel.h"
#include "meta/events/HeroRunRewardModel.h"
#include "settings/schema/HeroRunSettings.h"

class GameSettings;
struct HeroRunData;

/// The list of rewards of the saved hero run event. A reward is identified by its index.
class HeroRunRewardsModule {
public:
    /// The list is empty until `updateRewards` is published for the first time.
    HeroRunRewardsModule(const GameSettings&, Channel<>& updateRewards);

    const std::vector<HeroRunRewardModel>& Rewards() const { return RewardsModels; }
    /// The rewards of the event's world or, if it has none, of the last world.
    std::vector<HeroRunRewardSettings> CurrentRewardsSequence() const;
    void CreateModels();

    bool GetIsClaimed(int index) const;
    bool GetIsClaimAllowed(int index) const;
    /// Grants the reward and marks it as claimed, in one `GrantStep`.
    ClaimRewardResult ClaimIntent(int index);

    HeroRunRewardModel NextReward() const;
    ClaimRewardResult ClaimNextIntent();
    /// Whether there is a reward that the player can claim.
    bool HasAnyUnclaimedReward() const;

    static HeroRunData& MyData();
    const GameSettings& MySettings() const { return gs; }

private:
    const GameSettings& gs;
    std::vector<HeroRunRewardModel> RewardsModels;
    Disposables disposables;
};
