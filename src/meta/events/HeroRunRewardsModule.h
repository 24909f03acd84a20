#pragma once

#include "core/events/Channel.h"
#include "meta/events/HeroRunRewardModel.h"
#include "settings/schema/HeroRunSettings.h"

class GameSettings;
struct HeroRunData;

/// The track of rewards of the saved event. A reward is known by its place on it.
class HeroRunRewardsModule {
public:
    /// The track is empty until `updateRewards` is first published.
    HeroRunRewardsModule(const GameSettings&, Channel<>& updateRewards);

    const std::vector<HeroRunRewardModel>& Rewards() const { return RewardsModels; }
    /// The rows of the event's world; where it has none, those of the last.
    std::vector<HeroRunRewardSettings> CurrentRewardsSequence() const;
    void CreateModels();

    bool GetIsClaimed(int index) const;
    bool GetIsClaimAllowed(int index) const;
    /// Granted, ticked off and saved in one step.
    ClaimRewardResult ClaimIntent(int index);

    HeroRunRewardModel NextReward() const;
    ClaimRewardResult ClaimNextIntent();
    /// Whether one is earned and still there.
    bool HasAnyUnclaimedReward() const;

    static HeroRunData& MyData();
    const GameSettings& MySettings() const { return gs; }

private:
    const GameSettings& gs;
    std::vector<HeroRunRewardModel> RewardsModels;
    Disposables disposables;
};
