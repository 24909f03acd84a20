#pragma once

#include "state/records/ShopData.h"

/// The store purchases of this device that no sync has carried yet. They lie beside the player's state, since a newer
/// one from another device takes its place and knows nothing of them.
class UnsyncedPurchases {
public:
    struct Purchase {
        std::string transaction, product;
        ShopItemRewardData roll;
        bool isInNextSync = false;  ///< one that was under way at its grant may have missed it
        FIELDS(Purchase, transaction, product, roll)
    };

    UnsyncedPurchases();
    const std::vector<Purchase>& All() const { return purchases; }
    /// Before its grant, also before a second one.
    void Remember(Purchase);
    void OnSynced();
    /// With a player who starts from nothing.
    static void ForgetAll();

private:
    void Save() const;

    std::vector<Purchase> purchases;
};
