/*
 * Keeps a list of purchases until a sync has uploaded them, and writes it to the Preferences
 * whenever its contents change. Remember() marks a purchase for the next sync unless one is
 * already running; OnSynced() drops the marked ones and marks the rest for the following sync.
 */
#include "meta/shop/store/UnsyncedPurchases.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/system/Preferences.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/balance/DataReader.h"

static constexpr const char* unsyncedKey = "UnsyncedStorePurchases";

static bool IsSyncUnderWay() {
    return Runtime::PlayerStateProvider().DataSyncModule.IsSyncing();
}

UnsyncedPurchases::UnsyncedPurchases() {
    try {
        purchases =
            DataReader::Deserialize<std::vector<Purchase>>(Engine::Preferences().Text(unsyncedKey, "[]"), unsyncedKey);
    } catch (...) {
        Log::Caught("the store purchases of this device");
    }
    // The mark isn't among the saved FIELDS, so it is worked out anew after loading.
    for (auto& purchase : purchases) purchase.isInNextSync = !IsSyncUnderWay();
}

void UnsyncedPurchases::Remember(Purchase purchase) {
    std::erase_if(purchases, [&](auto& known) { return known.transaction == purchase.transaction; });
    purchase.isInNextSync = !IsSyncUnderWay();
    purchases.push_back(std::move(purchase));
    Save();
}

void UnsyncedPurchases::OnSynced() {
    // Drop before marking: in the other order, a purchase made during this sync would be forgotten
    // without having been uploaded.
    if (std::erase_if(purchases, [](auto& purchase) { return purchase.isInNextSync; }) > 0) Save();
    for (auto& purchase : purchases) purchase.isInNextSync = true;
}

void UnsyncedPurchases::ForgetAll() {
    Engine::Preferences().Delete(unsyncedKey);
}

void UnsyncedPurchases::Save() const try {
    Engine::Preferences().Set(unsyncedKey, DataReader::Serialize(purchases));
} catch (...) {
    Log::Caught("the store purchases of this device");
}
