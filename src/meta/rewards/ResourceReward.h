#pragma once

#include "state/currencies/IRewardData.h"

class CommonRewardModel;
struct RewardElementBalanceData;
class ShopItemModelBase;
struct ShopReward;

/// Creates lists of rewards for showing them. An unknown chest, gear or hero throws.
class ResourceReward {
public:
    static RewardList GenerateFromLootBox(const std::vector<LootBoxAction>&);
    static RewardList GenerateFromCoinsAndKeys(int coinsCount, int keysCount);
    static RewardList GenerateFromCommonRewardBalanceData(const CommonRewardModel&);
    static RewardList GenerateFromRewardElementBalanceData(const RewardElementBalanceData&);
    /// Returns the same list until the item's reward changes.
    static RewardList& GenerateFromSpecialOffer(const ShopItemModelBase&);
    static RewardList GenerateFromShopReward(const ShopReward&);

    /// Adds rewards of the same kind together. This changes the items of the lists that were passed.
    static RewardList MergeRewardData(const RewardList& inputA, const RewardList& inputB);
    static RewardList Copies(const RewardList&);
};
