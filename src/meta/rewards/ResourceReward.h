#pragma once

#include "state/currencies/IRewardData.h"

class CommonRewardModel;
struct RewardElementBalanceData;
class ShopItemModelBase;
struct ShopReward;

/// Lists of rewards to show. An unknown box, gear or hero throws.
class ResourceReward {
public:
    static RewardList GenerateFromLootBox(const std::vector<LootBoxAction>&);
    static RewardList GenerateFromCoinsAndKeys(int coinsCount, int keysCount);
    static RewardList GenerateFromCommonRewardBalanceData(const CommonRewardModel&);
    static RewardList GenerateFromRewardElementBalanceData(const RewardElementBalanceData&);
    /// The same list for as long as the item gives the same.
    static RewardList& GenerateFromSpecialOffer(const ShopItemModelBase&);
    static RewardList GenerateFromShopReward(const ShopReward&);

    /// What is alike is added to the first of its kind, which so changes in its own list too.
    static RewardList MergeRewardData(const RewardList& inputA, const RewardList& inputB);
    static RewardList Copies(const RewardList&);
};
