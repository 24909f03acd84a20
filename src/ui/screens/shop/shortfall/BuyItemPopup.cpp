/*
 * Runs a popup with a stack of purchase windows, where a window higher up sells what the one below
 * lacks. If a coin pack costs gems that the player doesn't have, a window with gems goes on top;
 * once they are bought, that window leaves and the coin pack's purchase is started again. Push()
 * and RemoveLayer() keep the stack and the depths of its windows in step. currentPurchase lets one
 * purchase run at a time and keeps the popup open meanwhile.
 */
#include "ui/screens/shop/shortfall/BuyItemPopup.h"

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "meta/shop/InsufficentFlow.h"
#include "meta/shop/ShopModule.h"
#include "meta/shop/shortfall/InsufficentPopupOpeners.h"
#include "online/analytics/StatModule.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceType.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/screens/shop/shortfall/InsufficentResource.h"
#include "ui/widgets/WidgetMoves.h"

void GameSceneManager::OpenInsufficentPopup(ShopItemType type, int amount, const Callback& onClose) {
    InsufficentFlow::GetInsufficentPopupOpener(type, amount)->Open(onClose);
    auto& services = GameServices::Instance();
    if (auto origin = services.shopModule->OpenShopOrigin; origin != OpenShopOrigin::main_menu)
        services.statModule->ReportStorePopupOpen(std::string(NameOf(origin)));
}

// Offered is one item or a list of them, which selects the AddLayer() overload and so the kind of
// window.
template <class Offered>
static void OpenBuyItem(const Offered& offered, std::function<void()> onCloseCallback) {
    OpenPopup<BuyItemPopup>("BuyItem", [&](BuyItemPopup& popup) {
        popup.AddLayer(offered);
        popup.AnimateOpen();
        popup.onCloseCallback = std::move(onCloseCallback);
    });
}

void GameSceneManager::OpenBuyItemPopup(ShopItem item, Callback onCloseCallback) {
    OpenBuyItem(item, std::move(onCloseCallback));
}

void GameSceneManager::OpenBuyItemPopup(std::vector<ShopItem> items, Callback onCloseCallback) {
    OpenBuyItem(items, std::move(onCloseCallback));
}

void BuyItemPopup::AnimateOpen() {
    OpacityTo(*background, 1, 0.1f).From(0);
}

void BuyItemPopup::HandleClose() {
    auto& popup = *Owner().Find<Popup>();
    if (currentPurchase || popup.IsClosing()) return;  // an ad may cover this popup, which still gets key presses
    EndRoutines();
    Sequence closing(*this);
    // Closes from the top window down, then fades the background. The callback comes last and is
    // emptied as it is taken, so it can't run twice.
    for (auto window = stack.rbegin(); window != stack.rend(); ++window) closing.Append((*window)->AnimateClose());
    closing.Append(OpacityTo(*background, 0, 0.2f)).Call([this] {
        if (auto onClose = std::exchange(onCloseCallback, {})) onClose();
    });
    popup.CloseAfter(closing);
}

// ---- the stack of windows

void BuyItemPopup::AddLayer(const ShopItem& item) {
    auto& window = *prefInsufficentResourceWindow->Copy(container.Get()).Find<InsufficentResource>();
    window.Build(item);
    Push(window);
}

void BuyItemPopup::AddLayer(const std::vector<ShopItem>& items) {
    auto& window = *multiPrefInsufficentResourceWindow->Copy(container.Get()).Find<InsufficentMultiResource>();
    window.Build(items);
    Push(window);
}

bool BuyItemPopup::TryToAddLayer(ShopItemType type, int amount) {
    auto item = InsufficentFlow::GetSufficentShopItem(type, amount);
    if (item) AddLayer(item);
    return bool(item);
}

void BuyItemPopup::Push(IInsufficentResource& window) {
    window.OnPurchase.Subscribe([this](auto& asking, auto& item) { TryToPurchase(asking, item); });
    window.closeButton->onClick.Subscribe([this] { HandleClose(); });
    window.AnimateOpen();
    // The new window is not in the stack yet and is to lie in front, so the others start at 1:
    // with two of them, the upper goes to 1 and the lower to 2.
    ArrangeWindows(1);
    stack.emplace_back(&window);
}

void BuyItemPopup::ArrangeWindows(int depthOfTop) {
    for (auto window = stack.rbegin(); window != stack.rend(); ++window) (*window)->AnimateToDepth(depthOfTop++);
}

Routine BuyItemPopup::RemoveLayer(Ref<IInsufficentResource> bought) {
    co_await bought->AnimatePurchased();
    std::erase_if(stack, [&](auto& window) { return window.Get() == bought.Get(); });
    // The bought window has left the stack, so the one below it moves to depth 0 while the bought
    // one closes.
    ArrangeWindows(0);
    co_await bought->AnimateClose();
    bought->Window().Destroy();
    currentPurchase.End();  // not earlier, or a tap on the window below could start that window's purchase twice
    // The purchase has to be over by now: while currentPurchase is set, HandleClose() returns
    // early and TryToPurchase() ignores the window below.
    if (stack.empty())
        HandleClose();
    else
        stack.back()->HandlePurchase();
}

// ---- buying

void BuyItemPopup::TryToPurchase(IInsufficentResource& asking, const ShopItem& item) {
    if (currentPurchase || Owner().Find<Popup>()->IsClosing()) return;
    // Held as a Ref, since the window may be gone when the loading state changes.
    Ref<IInsufficentResource> window = &asking;
    auto setLoading = [window](bool is) {
        if (window) window->SetLoading(is);
    };
    currentPurchase.Start(item->id,
                          {*this, setLoading, prefCoverUp, parentCanvas.Get(), "Failed to cover up animation",
                           "Shop exception (buy item)"},
                          [this, window, item](auto& result) { HandleResult(window, *item, result); });
}

void BuyItemPopup::HandleResult(Ref<IInsufficentResource> window, const ShopItemModelBase& item,
                                const PurchaseResult& result) {
    // currentPurchase stays set until RemoveLayer() ends it, so no other purchase can start while
    // the window leaves.
    if (result.isSuccessful && result.finallyPurchased) {
        Runtime::SoundsManager().UI.PlayResourceBuy(item.Type == ShopItemType::Gems ? ResourceType::Gem
                                                                                    : ResourceType::Coin);
        Run(RemoveLayer(window));
        return;
    }
    // Ended before a new layer is added, or the window on top could not buy.
    currentPurchase.End();
    if (result.isSuccessful) return;
    // The new layer is chosen for the full price, not the missing part. If the currency is not
    // sold or no item is found for it, the message is shown instead.
    auto sells = ShopItemView::CurrencyToShopItemTypeMap.find(item.PriceModel.currency.Value());
    if (sells == ShopItemView::CurrencyToShopItemTypeMap.end() ||
        !TryToAddLayer(sells->second, ToInt(item.PriceModel.priceValue)))
        ShowRefusal(result.message);
}
