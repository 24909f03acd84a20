#pragma once

#include "engine/services/Services.h"
#include "online/kits/IIAPService.h"

/// Connects the shop with a store. A payment is confirmed only after its reward was saved. Until then, the store
/// delivers it again each time the game starts.
class IAPService : public IIAPService {
public:
    explicit IAPService(std::shared_ptr<IStore> store) : m_controller(std::move(store)) {}

    ReactiveProperty<bool>& IsReady() override { return isReady; }
    Handle SubscribeOnBuy(Listener listener) override { return m_onBuy.Subscribe(std::move(listener)); }
    void Purchase(const std::string& productId, const std::string& trigger, std::function<void(bool)>) override;
    void RestorePurchases(std::function<void(bool)>) override;
    std::string GetPriceString(const std::string& productId) override;
    /// The first call opens the store. If the shop is created again, further calls only replace the callbacks.
    void Init(GiveReward, Listener onPurchaseStart, Listener onPurchaseFail, std::vector<std::string>) override;

private:
    void OnInitialized();
    static void OnInitializeFailed(const std::string& reason);
    void ProcessPurchase(const IStore::Purchase&);
    void OnPurchaseFailed(const std::string& productId, const std::string& reason);
    void InvokePurchaseCallback(const std::string& productId, bool state);
    PurchaseData Describe(const std::string& productId) const;

    std::shared_ptr<IStore> m_controller;
    ReactiveProperty<bool> isReady;
    GiveReward m_giveReward;
    Listener m_onPurchaseStart, m_onPurchaseFail;
    Signal<const PurchaseData&> m_onBuy;
    std::function<void(bool)> m_purchaseCallback;
    std::string m_purchaseTrigger, pendingProduct;
    bool initStarted = false, purchaseInProgress = false;
    Disposables disposables;
};
