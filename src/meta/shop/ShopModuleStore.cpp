/*
 * Connects the shop to payments in the store. PayInStore() starts a payment, and the handler from
 * InitIAP() passes a paid one to GiveIAPReward(), which grants the goods and leaves the result in
 * lastStorePurchase. The callback of PayInStore() takes it from there to answer the buyer.
 * GrantLostPurchases() compares the purchases remembered on this device with the transaction ids
 * in the saved state and grants what is missing.
 */
#include <algorithm>

#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "meta/shop/ShopModule.h"
#include "meta/shop/items/ShopGoods.h"
#include "online/analytics/StatModule.h"
#include "state/records/PlayerState.h"

void ShopModule::InitIAP() {
    std::vector<std::string> products;
    for (auto* record : context.records)
        if (record->price.fiat) products.push_back(record->price.fiatId);
    // Each handler tests this Ref first, so a call that comes after the shop was destroyed doesn't
    // touch its members.
    Ref<ShopModule> shop = this;
    context.iapService.Init(
        [this, shop](auto& product, auto& transaction) {
            return shop ? GiveIAPReward(product, transaction) : StoreDelivery();
        },
        [this, shop](auto& purchase) {
            if (shop) m_statModule.ReportStartPurchase(purchase);
        },
        [this, shop](auto& purchase) {
            if (shop) m_statModule.ReportFailPurchase(purchase);
        },
        products);
}

void ShopModule::PayInStore(const ShopItem& item, PurchaseCallback callback) {
    auto answer = [this, alive = Ref<ShopModule>(this), callback](bool isPaid) {
        // Taking the result leaves an empty one behind, so a later answer can't show the same
        // purchase again. GiveIAPReward() fills it before this runs.
        if (isPaid && alive)
            Answer(callback, std::exchange(lastStorePurchase, {}));
        else
            Answer(callback, {false, false, "Purchase was not successful"});
    };
    context.iapService.Purchase(item->ShopItemBalanceData.price.fiatId, NameOf(OpenShopOrigin), answer);
}

ShopItem ShopModule::FindProduct(const std::string& productId) const {
    for (auto& item : m_allShopItems)
        if (auto& price = item->ShopItemBalanceData.price; price.fiat && price.fiatId == productId) return item;
    Log::Error("the shop doesn't know the product \"" + productId + "\", which was paid for");
    return nullptr;
}

bool ShopModule::HasTransaction(const std::string& transactionId) const {
    return std::ranges::count(context.Saved().storeTransactions, transactionId) > 0;
}

void ShopModule::RecordPayment(const std::string& transactionId) {
    auto& economy = *context.playerState.economyData;
    context.Saved().storeTransactions.push_back(transactionId);
    economy.isPayingUser = true;
    auto isCinema = [](auto& item) {
        return item->Category == ShopCategory::Cinema && item->AvailableModel.exist.Value();
    };
    // The flag is only cleared here; while a cinema item exists, it keeps its value.
    if (std::ranges::none_of(m_allShopItems, isCinema)) economy.isCinemaOpened = false;
}

/// The order matters. First, this device saves what was bought. Then the reward and the transaction id are saved
/// together. Only after that, the store can forget the payment. So the payment isn't lost, whenever the game is killed,
/// and the transaction id prevents granting it twice.
StoreDelivery ShopModule::GiveIAPReward(const std::string& productId, const std::string& transactionId) {
    // A payment that is reported again grants nothing. The state is still saved once more, because
    // the store may forget the payment only after a save.
    if (HasTransaction(transactionId)) return {StoreDelivery::Known, GameServices::SaveState()};
    auto item = FindProduct(productId);
    if (!item) return {};
    auto& reward = item->RewardModel;
    // The roll is fixed once, then both granted and remembered, so that GrantLostPurchases() can
    // later give the same goods instead of rolling new ones.
    auto roll = reward.shopItemRewardData ? *reward.shopItemRewardData : reward.CurrentRoll();
    PurchaseResult result{.granted = ShopGoods::Make(item->ShopItemBalanceData, roll), .paidWith = Currency::Fiat};
    storePurchases.Remember({.transaction = transactionId, .product = productId, .roll = roll});

    GrantStep step;
    RecordPayment(transactionId);
    // This callback is called inside FinalizePurchase(), so the result is in place before the
    // delivery goes back to the store.
    FinalizePurchase(
        item, [this](auto& done) { lastStorePurchase = done; }, std::move(result));
    return {StoreDelivery::Granted, step.Finish()};
}

/// Grants purchases that are missing in the player's state, because another device's state has replaced it, or because
/// the game was killed before it was saved.
void ShopModule::GrantLostPurchases() {
    // The try block is inside the loop, so a purchase that fails doesn't stop the ones after it.
    for (auto& lost : storePurchases.OfUser()) try {
            auto item = HasTransaction(lost.transaction) ? nullptr : FindProduct(lost.product);
            if (!item) continue;
            // Made before anything is recorded: if this throws, the transaction id stays out of
            // the state and the purchase still counts as missing.
            auto goods = ShopGoods::Make(item->ShopItemBalanceData, lost.roll);
            storePurchases.Remember(lost);

            GrantStep step;
            RecordPayment(lost.transaction);
            // FinalizePurchase() isn't used here, so ReportFinalize() doesn't run, OnAnyPurchase
            // isn't raised and no callback is answered.
            if (auto applyLater = GiveRewardModel(*item, goods).second) applyLater();
            UpdateShop({item});
        } catch (...) {
            Log::Caught("granting " + lost.product + " again");
        }
}
