#pragma once

#include "state/records/ShopData.h"

/// This device's store purchases that no sync has uploaded yet. They are saved apart from the player's state, since a
/// newer state from another device could replace that and lacks them.
class UnsyncedPurchases {
public:
    struct Purchase {
        std::string transaction, product;
        ShopItemRewardData roll;
        bool isInNextSync = false;  ///< false: a sync was running when it was granted, and may lack it
        FIELDS(Purchase, transaction, product, roll)
    };

    UnsyncedPurchases();
    const std::vector<Purchase>& All() const { return purchases; }
    /// Call it before granting the purchase, also when granting it again.
    void Remember(Purchase);
    void OnSynced();
    /// Called when the player's state is reset.
    static void ForgetAll();

private:
    void Save() const;

    std::vector<Purchase> purchases;
};
