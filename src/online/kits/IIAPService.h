#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/events/ReactiveProperty.h"

/// A product that the store sells for real money.
struct StoreProduct {
    std::string id;
    std::string isoCurrencyCode;
    double localizedPrice = 0;
    std::string receipt;  ///< set after the purchase; must not be logged
};

/// A purchase that was started, has failed or has succeeded.
struct PurchaseData {
    StoreProduct Product;
    std::string Signature;  ///< must not be logged
    std::string Trigger;    ///< from where the player has opened the shop
    std::string FailReason;
};

/// What the game has done after a payment.
struct StoreDelivery {
    /// Refused: nothing was granted; Known: the product had already been granted.
    enum Outcome { Refused, Granted, Known } outcome = Refused;
    bool isSaved = false;  ///< if true, the store can forget the payment
};

/// Sells those items of the shop that cost real money. There can be only one purchase at a time.
class IIAPService {
public:
    using Listener = std::function<void(const PurchaseData&)>;
    using GiveReward = std::function<StoreDelivery(const std::string& productId, const std::string& transactionId)>;

    virtual ~IIAPService() = default;
    virtual ReactiveProperty<bool>& IsReady() = 0;
    virtual Handle SubscribeOnBuy(Listener) = 0;
    virtual void Purchase(const std::string& productId, const std::string& trigger,
                          std::function<void(bool)> callback) = 0;
    virtual void RestorePurchases(std::function<void(bool)> callback) = 0;
    /// The price in the player's currency, formatted by the store. Empty if the product is unknown.
    virtual std::string GetPriceString(const std::string& productId) = 0;
    virtual void Init(GiveReward giveReward, Listener onPurchaseStart, Listener onPurchaseFail,
                      std::vector<std::string> productIds) = 0;
};
