#pragma once

#include <string>

#include "core/events/ReactiveProperty.h"
#include "settings/schema/Currency.h"

class AvailableModel;
class RewardModel;
struct ShopContext;
struct ShopItemBalanceData;
struct ShopItemPriceBalanceData;

/// The price of an item, and its text on the button.
class PriceModel {
public:
    PriceModel(const ShopContext&, const ShopItemBalanceData&, const RewardModel&, const AvailableModel&);

    ReactiveProperty<Currency> currency;
    ReactiveProperty<std::string> price;   ///< empty: free
    std::string PriceBeforeDiscount;       ///< "9.98"; empty without a discount
    float priceValue = 0;                  ///< in coins or gems
    ReactiveProperty<int> adTicketsCount;  ///< ad views collected so far

    void UpdateModel();  ///< an item that isn't offered keeps its last price

private:
    const ShopItemBalanceData& Source() const;  // the item whose price is used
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
