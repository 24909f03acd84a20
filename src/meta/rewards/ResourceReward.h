#pragma once

#include "state/currencies/IRewardData.h"

class CommonRewardModel;
struct RewardElementBalanceData;
class ShopItemModelBase;
struct ShopReward;

/// Creates lists of rewards that are shown to the player. Throws for an unknown chest, gear or hero.
class ResourceReward {
public:
    static RewardList GenerateFromLootBox(const std::vector<LootBoxAction>&);
    static RewardList GenerateFromCoinsAndKeys(int coinsCount, int keysCount);
    static RewardList GenerateFromCommonRewardBalanceData(const CommonRewardModel&);
    static RewardList GenerateFromRewardElementBalanceData(const RewardElementBalanceData&);
    /// Returns the same list until the reward of the item changes.
    static RewardList& GenerateFromSpecialOffer(const ShopItemModelBase&);
    static RewardList GenerateFromShopReward(const ShopReward&);

    /// Merges two lists, and adds up rewards of the same kind. This changes the items in the original lists.
    static RewardList MergeRewardData(const RewardList& inputA, const RewardList& inputB);
    static RewardList Copies(const RewardList&);
};
