#pragma once

#include <string>

#include "core/events/ReactiveProperty.h"
#include "settings/schema/Currency.h"

class AvailableModel;
class RewardModel;
struct ShopContext;
struct ShopItemBalanceData;
struct ShopItemPriceBalanceData;

/// The price of an item, and the text of the button that buys it.
class PriceModel {
public:
    PriceModel(const ShopContext&, const ShopItemBalanceData&, const RewardModel&, const AvailableModel&);

    ReactiveProperty<Currency> currency;
    ReactiveProperty<std::string> price;  ///< empty if the item is free
    std::string PriceBeforeDiscount;      ///< such as "9.98"; empty if there is no discount
    float priceValue = 0;                 ///< in coins or gems
    /// For an item that costs several ads: how many of them the player has watched.
    ReactiveProperty<int> adTicketsCount;

    void UpdateModel();  ///< doesn't change the price of an item that isn't offered

private:
    const ShopItemBalanceData& Source() const;  // the item whose price is used, which can be another one
    void SetStorePrice(const ShopItemPriceBalanceData&);
    void SetAmount(Currency, float);
    void SetFree();
    void SetChestPrice(const ShopItemBalanceData&);
    void SetAdPrice(const ShopItemBalanceData&);

    const ShopContext& context;
    const ShopItemBalanceData& record;
    const RewardModel& reward;
    const AvailableModel& available;
    bool m_subscribeDone = false;
    Disposables disposables;
};
