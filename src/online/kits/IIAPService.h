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
    std::string receipt;  ///< set after the purchase; never log it
};

/// A purchase that has started, failed or succeeded.
struct PurchaseData {
    StoreProduct Product;
    std::string Signature;  ///< never log it
    std::string Trigger;    ///< what made the player buy it
    std::string FailReason;
};

/// What the game has done with a payment.
struct StoreDelivery {
    enum Outcome { Refused, Granted, Known } outcome = Refused;  ///< Known: it was granted before
    bool isSaved = false;                                        ///< only then may the store forget the payment
};

/// Sells the shop's items that cost real money, one at a time.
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
    /// The price in the player's currency, as the store writes it; empty for an unknown product.
    virtual std::string GetPriceString(const std::string& productId) = 0;
    virtual void Init(GiveReward giveReward, Listener onPurchaseStart, Listener onPurchaseFail,
                      std::vector<std::string> productIds) = 0;
};
