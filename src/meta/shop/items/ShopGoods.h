#pragma once

#include "meta/shop/items/ShopReward.h"

class CurrencyModule;
class StatModule;

/// Hands over what was bought.
class ShopGoods {
public:
    ShopGoods(CurrencyModule& currencyModule, StatModule& statModule)
        : currencyModule(currencyModule), statModule(statModule) {}

    /// With a new roll of its boxes. Throws for whatever couldn't be given: so it comes before he pays.
    static ShopReward Make(const ShopItemBalanceData&, const ShopItemRewardData& roll);
    /// All but what its boxes hold: that is left to the answer, and the boxes only show it from now on.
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
