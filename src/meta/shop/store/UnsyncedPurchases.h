#pragma once

#include "state/records/ShopData.h"

/// Purchases in this device's store that haven't been uploaded by a sync yet. They are saved in the Preferences,
/// because a newer state from another device, which doesn't contain them, can replace the player's state.
class UnsyncedPurchases {
public:
    struct Purchase {
        std::string transaction, product;
        ShopItemRewardData roll;
        /// False if a sync was already running when the purchase was granted, and may not contain it.
        bool isInNextSync = false;
        FIELDS(Purchase, transaction, product, roll)
    };

    UnsyncedPurchases();
    const std::vector<Purchase>& All() const { return purchases; }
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
