#pragma once

#include <functional>
#include <string>

#include "meta/shop/items/ShopReward.h"
#include "settings/schema/Currency.h"

/// The result of an attempt to buy something.
struct PurchaseResult {
    bool finallyPurchased = false;  ///< false for one of several ad views that an item costs
    bool isSuccessful = true;
    std::string message = {};                      ///< the reason for a failure
    Currency insufficentCurrency = Currency::Adv;  ///< what the player lacks; Adv: nothing
    /// What was granted, when `finallyPurchased`; opening its chests grants nothing more. Show this instead of the
    /// item's own reward, which is already that of the next purchase.
    ShopReward granted = {};
    Currency paidWith = Currency::Free;
    int price = 0;  ///< in coins or gems
};
using PurchaseCallback = std::function<void(const PurchaseResult&)>;
