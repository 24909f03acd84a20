#pragma once

#include "core/events/Channel.h"
#include "meta/events/HeroRunRewardModel.h"
#include "settings/schema/HeroRunSettings.h"

class GameSettings;
struct HeroRunData;

/// The track of rewards of the saved event. Rewards are identified by their index on it.
class HeroRunRewardsModule {
public:
    /// The track is empty until `updateRewards` is published for the first time.
    HeroRunRewardsModule(const GameSettings&, Channel<>& updateRewards);

    const std::vector<HeroRunRewardModel>& Rewards() const { return RewardsModels; }
    /// The rewards of the event's world; if there are none, those of the last world.
    std::vector<HeroRunRewardSettings> CurrentRewardsSequence() const;
    void CreateModels();

    bool GetIsClaimed(int index) const;
    bool GetIsClaimAllowed(int index) const;
    /// Grants the reward and marks it as claimed, in one `GrantStep`.
    ClaimRewardResult ClaimIntent(int index);

    HeroRunRewardModel NextReward() const;
    ClaimRewardResult ClaimNextIntent();
    /// Whether a reward is unlocked and not claimed.
    bool HasAnyUnclaimedReward() const;

    static HeroRunData& MyData();
    const GameSettings& MySettings() const { return gs; }

private:
    const GameSettings& gs;
    std::vector<HeroRunRewardModel> RewardsModels;
    Disposables disposables;
};
