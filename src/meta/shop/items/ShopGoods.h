#pragma once

#include "meta/shop/items/ShopReward.h"

class CurrencyModule;
class StatModule;

/// Creates and grants the reward of a purchase.
class ShopGoods {
public:
    ShopGoods(CurrencyModule& currencyModule, StatModule& statModule)
        : currencyModule(currencyModule), statModule(statModule) {}

    /// Rolls the content of the reward's chests. Throws if something can't be granted, so it must be
    /// called before the player pays.
    static ShopReward Make(const ShopItemBalanceData&, const ShopItemRewardData& roll);
    /// Grants everything except the content of the chests. The returned function grants that. After it was called,
    /// opening the chests only shows their content.
    [[nodiscard]] std::function<void()> Give(ShopReward&);

private:
    static void AddEnergy(int amount);
    void AddHard(int amount);
    void AddSoft(int amount);
    static void AddPieces(int amount, const std::string& heroName);
    static std::function<void()> AddLootboxIncome(LootboxesModel&);
    void AddGears(const ShopReward&);
    static void AddReceipts(const ShopReward&);
    static void AddBoosts(const ShopReward&);
    static void AddMetaBoosts(const ShopReward&) {}  // they begin when the purchase is recorded

    CurrencyModule& currencyModule;
    StatModule& statModule;
};
