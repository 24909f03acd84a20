/*
 * Leads a purchase from the request through the store to the reward, and reports its result.
 * Purchase notes the product and the callback, then the store answers through the signals that
 * Init subscribed to. Payments can also arrive without a request, so an answer reaches the
 * callback only if it fits the pending product. One purchase can be pending at a time.
 */
#include "meta/shop/store/IAPService.h"

#include "engine/base/Guarded.h"
#include "meta/shop/store/StoreReceipt.h"

void IAPService::Init(GiveReward giveReward, Listener onPurchaseStart, Listener onPurchaseFail,
                      std::vector<std::string> productIds) {
    m_giveReward = std::move(giveReward);
    m_onPurchaseStart = std::move(onPurchaseStart);
    m_onPurchaseFail = std::move(onPurchaseFail);
    // The callbacks above are replaced on each call, but a second subscription would process each
    // payment twice. The signals are subscribed before Open, so no answer of the store is missed.
    if (std::exchange(initStarted, true)) return;
    disposables += m_controller->opened.Subscribe([this] { OnInitialized(); });
    disposables += m_controller->openFailed.Subscribe(OnInitializeFailed);
    disposables += m_controller->purchased.Subscribe([this](auto& purchase) { ProcessPurchase(purchase); });
    disposables += m_controller->failed.Subscribe([this](auto& id, auto& reason) { OnPurchaseFailed(id, reason); });
    m_controller->Open(std::move(productIds));
}

void IAPService::OnInitialized() {
    isReady.SetValue(true);
}

void IAPService::OnInitializeFailed(const std::string& reason) {
    Log::Error("Initialization failed: " + reason);
}

std::string IAPService::GetPriceString(const std::string& productId) {
    auto product = m_controller->Find(productId);
    return product ? product->priceText : "";
}

PurchaseData IAPService::Describe(const std::string& productId) const {
    // For an unknown product, the report gets the fields of an empty Product instead of failing.
    auto product = m_controller->Find(productId).value_or(IStore::Product());
    return {{productId, product.currencyCode, product.price, ""}, "", m_purchaseTrigger, ""};
}

void IAPService::Purchase(const std::string& productId, const std::string& trigger,
                          std::function<void(bool)> callback) {
    if (purchaseInProgress || !isReady.Value()) {
        if (callback) callback(false);
        return;
    }
    m_purchaseTrigger = trigger;
    Guarded("the report of a purchase's start", [&] { m_onPurchaseStart(Describe(productId)); });
    // This state must be complete before Buy, because a store may raise its failure within that
    // call. TestStore does so for a product that isn't on sale.
    purchaseInProgress = true;
    pendingProduct = productId;
    m_purchaseCallback = std::move(callback);
    try {
        m_controller->Buy(productId);
    } catch (...) {
        Log::Caught("the store");
        OnPurchaseFailed(productId, "Unknown");
    }
}

void IAPService::ProcessPurchase(const IStore::Purchase& purchase) {
    StoreDelivery delivery;
    // If granting throws, `delivery` keeps its default values, and the steps below go by those.
    Guarded("granting " + purchase.product, [&] { delivery = m_giveReward(purchase.product, purchase.transaction); });
    auto data = Describe(purchase.product);  // before the callback, because that may start the next purchase
    // A Known delivery neither answers the callback nor raises m_onBuy. So an old payment that is
    // delivered again doesn't end a new purchase of the same product.
    if (delivery.outcome != StoreDelivery::Known)
        InvokePurchaseCallback(purchase.product, delivery.outcome == StoreDelivery::Granted);
    if (delivery.outcome == StoreDelivery::Granted) {
        data.Product.receipt = purchase.receipt;
        data.Signature = SignatureIn(purchase.receipt);
        m_onBuy.Raise(data);
    }
    // This depends on saving alone, so a Known payment is confirmed too once it is saved.
    if (delivery.isSaved) m_controller->Confirm(purchase);
}

void IAPService::OnPurchaseFailed(const std::string& productId, const std::string& reason) {
    // As in ProcessPurchase, the data is taken before the callback, which may start a purchase
    // with another trigger.
    auto data = Describe(productId);
    data.FailReason = reason;
    InvokePurchaseCallback(productId, false);
    std::string text = "Purchase failed for " + productId + ": " + reason;
    // If the player cancels the purchase, that isn't an error.
    reason == IStore::userCancelled ? Log::Info(text) : Log::Error(text);
    m_onPurchaseFail(data);
}

void IAPService::InvokePurchaseCallback(const std::string& productId, bool state) {
    // If product A is pending and an old payment for B arrives, B is processed but the callback
    // goes on waiting for A.
    if (!purchaseInProgress || productId != pendingProduct) return;
    // The flag and the member are cleared before the call, so the callback can start the next
    // purchase without having its state overwritten afterwards.
    purchaseInProgress = false;
    try {
        if (auto callback = std::exchange(m_purchaseCallback, {})) callback(state);
    } catch (...) {
        Log::Caught("Error");
    }
}

void IAPService::RestorePurchases(std::function<void(bool)> callback) {
    if (!isReady.Value()) return;
    Log::Info("RestorePurchases FAIL. Not supported on this platform. Current = Linux");
    if (callback) callback(false);
}
