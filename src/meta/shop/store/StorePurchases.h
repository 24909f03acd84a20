#pragma once

#include "state/records/ShopData.h"

/// Purchases in this device's store. They are saved in the Preferences, because the player's state can be replaced by
/// one that doesn't contain them: by a newer one from another device, or by an older one that he puts back.
class StorePurchases {
public:
    struct Purchase {
        std::string transaction, product;
        ShopItemRewardData roll;
        std::string user;  // whose hosted copy contains it; empty until a sync has uploaded it
        /// False if a sync was already running when the purchase was granted, and may not contain it.
        bool isInNextSync = false;
        FIELDS(Purchase, transaction, product, roll, user)
    };

    StorePurchases();
    /// Those that the present user's state must contain.
    std::vector<Purchase> OfUser() const;
    /// To be called before a purchase is granted, so that it isn't lost if the game is killed meanwhile. Also needed
    /// when a lost purchase is granted again, because a running sync doesn't contain it.
    void Remember(Purchase);
    void OnSynced();
    /// Called when the player's state is reset.
    static void ForgetAll();

private:
    void Save() const;

    std::vector<Purchase> purchases;
};
