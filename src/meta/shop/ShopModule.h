#pragma once

#include "engine/world/Ref.h"
#include "meta/shop/OpenShopOrigin.h"
#include "meta/shop/PurchaseResult.h"
#include "meta/shop/ShopOffers.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "meta/shop/store/StorePurchases.h"
#include "online/kits/IIAPService.h"

class ApplicationLifecycle;
class StatModule;
class TriggersModule;
class TrustedTimeService;

/// The shop. Keeps its items up to date, takes payments and grants what was bought. Each purchase is one `GrantStep`.
class ShopModule : public ShopOffers, public Destroyable {
public:
    static constexpr const char* s_shopOpenedConditionName = "shopOpened";
    static constexpr const char* s_shopOpenedTriggerName = "mainMenuFree";

    /// Items with errors are logged and left out.
    ShopModule(ShopContext, TriggersModule&, StatModule&, ApplicationLifecycle&, TrustedTimeService&);
    ~ShopModule();

    const std::vector<ShopItem>& GetShopItems() const { return m_allShopItems; }
    ShopItem FindItem(const std::string& id) const;  ///< nullptr when there is no such item

    ::OpenShopOrigin OpenShopOrigin = ::OpenShopOrigin::main_menu;  ///< screens set this before they open the shop
    ReactiveProperty<int> FreeAvailableItemsCount;
    Signal<> OnShopRebuild;  ///< raised when an update has added or removed an item
    Signal<> OnAnyPurchase;

    /// `callback` may be empty. It is called once, either at once, or later by an ad or the store. Throws before the
    /// player pays if the item doesn't exist or its reward can't be created.
    void PurchaseIntent(const std::string& id, PurchaseCallback);
    bool CanBuy(ShopItemModelBase&);  ///< recalculated by each call
    /// Whether the next payment buys the item. False if it is only one of several ad views that the item costs.
    bool GetFinallyPurchased(const ShopItemBalanceData&) const;
    static std::string CantBuyReasonToText(CantBuyReason);
    static std::optional<Currency> CantBuyReasonToCurrency(CantBuyReason);
    /// Grants what the player has paid for in the store, once for each transaction, even if the
    /// item isn't available any more.
    StoreDelivery GiveIAPReward(const std::string& productId, const std::string& transactionId);

    void UpdateShop();
    void OnOpenShop();  ///< called each time the tab of the shop is shown
    void RecalculateFreeItemsCount();
    std::vector<double> PlannedRefreshes() const;  ///< time stamps when items change, at least a second apart

    std::string GetAllModelsLog() const;
    void LogAllModels() const;
    static std::string DebugModel(const ShopItemModelBase&);
    static std::string DebugPiecesModel(const PiecesModel&);

private:
    void InitIAP();
    void BuildCatalogue();
    void SubscribeAdvModule();
    void SubscribeFreeItemsCounter();
    void SubscribeTriggers(TriggersModule&);
    void SubscribeGameEvents();
    void SubscribeShopOpened(TriggersModule&, ApplicationLifecycle&);
    void SubscribeRelocalize();
    void SubscribeSync();
    void CheckShopOpened();
    void OnTrigger(const std::string& triggerId);

    void UpdateShop(const std::vector<ShopItem>& also);
    void RemoveExpiredTemporary();
    void RemoveBoughtExtra();
    void UpdateExistModels(const std::vector<ShopItem>& also);
    void ScheduleUpdate();
    std::size_t GetStateHash() const;

    static void Answer(const PurchaseCallback&, const PurchaseResult&);
    void PayWithAd(const ShopItem&, PurchaseCallback, PurchaseResult);
    void PayInStore(const ShopItem&, PurchaseCallback);
    void FinalizePurchase(const ShopItem&, const PurchaseCallback&, PurchaseResult);
    std::pair<bool, std::function<void()>> GiveRewardModel(const ShopItemModelBase&, ShopReward&);
    void RecordBuy(const ShopItemBalanceData&, bool finallyPurchased);
    void ClearAfterFinalize(const ShopItemBalanceData&, bool finallyPurchased);
    void ReportFinalize(const ShopItemModelBase&, const PurchaseResult&);
    void ReportCurrencySpent(const ShopItemModelBase&, const PurchaseResult&);
    void ReportPurchaseType(const ShopItemModelBase&, const PurchaseResult&);
    void ReportCurrencyEarned(const ShopItemModelBase&, const PurchaseResult&);

    ShopItem FindProduct(const std::string& productId) const;
    bool HasTransaction(const std::string& transactionId) const;
    void RecordPayment(const std::string& transactionId);
    void GrantLostPurchases();

    StatModule& m_statModule;
    TrustedTimeService& m_trustedTimeService;
    std::vector<ShopItem> m_allShopItems;
    StorePurchases storePurchases;
    // Set when the purchase is granted, until the store calls its callback.
    PurchaseResult lastStorePurchase;
    Disposables m_disposable;  // timers for the next updates
    Disposables subscriptions;
};
