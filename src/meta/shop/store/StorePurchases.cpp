/*
 * Keeps a list of store purchases in the Preferences and notes which user's synced state contains
 * each of them. Remember adds a purchase without a sync that is sure to hold it, and OnSynced
 * assigns it to the user after a sync that began later. Changes are made in memory first and then
 * saved as a whole list.
 */
#include "meta/shop/store/StorePurchases.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/system/Preferences.h"
#include "online/account/FirebaseAccount.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/balance/DataReader.h"

static constexpr const char* key = "UnsyncedStorePurchases";  // once it held only these

static bool IsSyncUnderWay() {
    return Runtime::PlayerStateProvider().DataSyncModule.IsSyncing();
}

StorePurchases::StorePurchases() {
    try {
        purchases = DataReader::Deserialize<std::vector<Purchase>>(Engine::Preferences().Text(key, "[]"), key);
    } catch (...) {
        Log::Caught("the store purchases of this device");
    }
    // The flag isn't among the saved fields, so it is set anew after loading.
    for (auto& purchase : purchases) purchase.isInNextSync = !IsSyncUnderWay();
}

std::vector<StorePurchases::Purchase> StorePurchases::OfUser() const {
    auto its = purchases;
    std::erase_if(its,
                  [](auto& purchase) { return !purchase.user.empty() && purchase.user != FirebaseAccount::userId; });
    return its;
}

void StorePurchases::Remember(Purchase purchase) {
    // Remembering a transaction again replaces its entry, so the list holds it once.
    std::erase_if(purchases, [&](auto& known) { return known.transaction == purchase.transaction; });
    purchase.isInNextSync = !IsSyncUnderWay();
    purchases.push_back(std::move(purchase));
    Save();
}

void StorePurchases::OnSynced() {
    bool isChanged = false;
    for (auto& purchase : purchases) {
        // For a purchase made during a sync, the first call finds false, sets true and skips it.
        // The next call finds true and enters the user.
        bool wasInIt = std::exchange(purchase.isInNextSync, true);
        if (!wasInIt || !purchase.user.empty()) continue;
        purchase.user = FirebaseAccount::userId;
        isChanged = true;
    }
    if (isChanged) Save();
}

void StorePurchases::ForgetAll() {
    Engine::Preferences().Delete(key);
}

void StorePurchases::Save() const try {
    Engine::Preferences().Set(key, DataReader::Serialize(purchases));
} catch (...) {
    Log::Caught("the store purchases of this device");
}
