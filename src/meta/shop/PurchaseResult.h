#pragma once

#include <functional>
#include <string>

#include "meta/shop/items/ShopReward.h"
#include "settings/schema/Currency.h"

/// The result of an attempt to buy something.
struct PurchaseResult {
    /// False if the player has paid only a part, because the item costs several ad views.
    bool finallyPurchased = false;
    bool isSuccessful = true;
    std::string message = {};                      ///< if the purchase failed, the reason
    Currency insufficentCurrency = Currency::Adv;  ///< the currency of which the player has too little; Adv: none
    /// What the player got, if `finallyPurchased` is true. Opening its chests grants nothing more. Show this instead of
    /// the item's own reward, which already belongs to the next purchase.
    ShopReward granted = {};
    Currency paidWith = Currency::Free;
    int price = 0;  ///< what the player has paid, in coins or gems
};
using PurchaseCallback = std::function<void(const PurchaseResult&)>;
