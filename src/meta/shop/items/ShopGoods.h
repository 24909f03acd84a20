#pragma once

#include "meta/shop/items/ShopReward.h"

class CurrencyModule;
class StatModule;

/// Grants what was bought.
class ShopGoods {
public:
    ShopGoods(CurrencyModule& currencyModule, StatModule& statModule)
        : currencyModule(currencyModule), statModule(statModule) {}

    /// Rolls the content of the chests. Throws for anything that couldn't be granted, so call it before taking the
    /// payment.
    static ShopReward Make(const ShopItemBalanceData&, const ShopItemRewardData& roll);
    /// Grants everything except the content of the chests, which the returned function grants. After that, opening them
    /// only shows the content.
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

    CurrencyModule& currencyModule;
    StatModule& statModule;
};
