#pragma once

#include <functional>
#include <string>

#include "meta/shop/items/ShopReward.h"
#include "settings/schema/Currency.h"

/// How the wish to buy something has ended.
struct PurchaseResult {
    bool finallyPurchased = false;  ///< false for a view that only counts towards several
    bool isSuccessful = true;
    std::string message = {};                      ///< why not
    Currency insufficentCurrency = Currency::Adv;  ///< Adv: he lacks nothing
    /// What he got, when `finallyPurchased`; opening its boxes grants nothing more. Show this and not the item's own
    /// reward, which is already that of the next purchase.
    ShopReward granted = {};
    Currency paidWith = Currency::Free;
    int price = 0;  ///< in coins or gems
};
using PurchaseCallback = std::function<void(const PurchaseResult&)>;
