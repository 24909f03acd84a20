/*
 * Takes a tap on a card through to the purchase and its outcome. `HandleItemClick` picks the popup
 * or buys at once, `TryToPurchase` hands the item to `activePurchase`, and `HandleResult` ends
 * that purchase before it shows the success, a refusal or a way to get what is missing. The
 * success callback is chosen at the tap and passed along, so a retry after a shortfall ends in the
 * same way. `activePurchase` and `activeResourcesAnimationId` together keep a second purchase from
 * starting by a tap.
 */
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/world/Scenes.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/shop/InsufficentFlow.h"
#include "meta/shop/shortfall/InsufficentPopupOpeners.h"
#include "online/analytics/RewardOrigins.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "state/currencies/ResourceType.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/screens/shop/ShopTabController.h"

bool ShopTabController::CanTryToPurchase(const ShopItemModelBase& item) const {
    // The lock holds for the whole page, not just for this item: nothing can be bought by a tap
    // while another purchase runs or its contents still fly.
    return !item.AvailableModel.purchased.Value() && activeResourcesAnimationId.empty() && !activePurchase;
}

bool ShopTabController::IsInstantPurchase(const ShopItemModelBase& item) {
    auto currency = item.PriceModel.currency.Value();
    // An item for ads is instant only if its ad count is below 1; with a count of 1 or more a
    // popup opens first.
    return currency == Currency::Fiat || currency == Currency::Free ||
           (currency == Currency::Adv && item.ShopItemBalanceData.price.advPriceCount < 1);
}

void ShopTabController::HandleItemClick(const ShopItem& item, Ref<Rectangle> from) {
    if (!CanTryToPurchase(*item)) return;
    bool isChest = item->Type == ShopItemType::Chest;
    auto success = isChest ? &ShopTabController::ChestSuccessCallback : &ShopTabController::StandardSuccessCallback;
    auto purchase = [tab = Ref<ShopTabController>(this), item, from, success] {
        // Checked again because a popup may call this much later, when the page is gone, the item
        // is bought or another purchase runs.
        if (tab && tab->CanTryToPurchase(*item)) tab->TryToPurchase(item, from, success);
    };
    // Special offers are tested first, so even one with an instant price opens its popup. It gets
    // an empty callback, so its purchase doesn't go through this page.
    if (item->Type == ShopItemType::Special)
        GameSceneManager::OpenSpecialOfferPopup(item, {});
    else if (IsInstantPurchase(*item))
        purchase();
    else if (item->Category == ShopCategory::Cinema)
        GameSceneManager::OpenCinemaPopup(item, purchase);
    else if (isChest)
        GameSceneManager::OpenChestPopup(item, purchase);
    else
        GameSceneManager::OpenConfirmPurchasePopup(item, purchase);
}

void ShopTabController::TryToPurchase(const ShopItem& item, Ref<Rectangle> from, SuccessCallback success) {
    auto entity = itemsById.find(item->id);
    // The item needs a card here, since the card shows the loading state.
    if (entity == itemsById.end() || !entity->second.controller || activePurchase) return;
    // Holds a reference that can become empty, as the card may be destroyed before the purchase
    // ends.
    auto setLoading = [card = entity->second.controller](bool is) {
        if (card) card->SetLoading(is);
    };
    activePurchase.Start(
        item->id,
        {*this, setLoading, prefCoverUp, parentCanvas.Get(), "Failed to cover up animation", "Shop exception"},
        [this, item, from, success](auto& result) { HandleResult(item, from, success, result); });
}

static void ClosePurchaseDialogs() {
    for (auto* scene : {"ConfirmPurchase", "ChestDetails"})
        if (Engine::Scenes().Find(scene)) GameSceneManager::ClosePopupByName(scene);
}

void ShopTabController::HandleResult(const ShopItem& item, Ref<Rectangle> from, SuccessCallback success,
                                     const PurchaseResult& result) {
    // Must come first: while the purchase counts as running, `TryToPurchase` would turn down a
    // retry and `RemoveItemView` would keep the card at the end of this method.
    activePurchase.End();
    if (result.isSuccessful) {
        ClosePurchaseDialogs();
        // A successful step that doesn't complete the purchase closes the dialogs but shows no
        // reward.
        if (result.finallyPurchased) (this->*success)(item, from, result);
    } else if (result.insufficentCurrency == Currency::Adv) {
        ShowRefusal(result.message);
    } else {
        OfferWhatIsMissing(item, from, success, result);
    }
    DestroyItemViewIfNeeded(*item);  // the item may have expired while the player was in the store or watched an ad
}

void ShopTabController::OfferWhatIsMissing(const ShopItem& item, Ref<Rectangle> from, SuccessCallback success,
                                           const PurchaseResult& result) {
    // Finds the type of item that sells the currency of this price. If no type does, there is
    // nothing to offer.
    auto sells = ShopItemView::CurrencyToShopItemTypeMap.find(item->PriceModel.currency.Value());
    if (sells == ShopItemView::CurrencyToShopItemTypeMap.end()) return;
    auto opener = InsufficentFlow::GetInsufficentPopupOpener(sells->second, ToInt(item->PriceModel.priceValue));
    if (dynamic_cast<ShopPopupOpener*>(opener.get())) {  // it would open the shop, where the player already is
        ClosePurchaseDialogs();
        ShowRefusal(result.message);
        return AnimateToCurrency(result.insufficentCurrency);
    }
    // The callback comes while that popup is still open. So if the player has bought nothing there, it can't open
    // again.
    opener->Open([tab = Ref<ShopTabController>(this), item, from, success] {
        if (tab) tab->TryToPurchase(item, from, success);
    });
}

// ---- showing what was bought

void ShopTabController::StandardSuccessCallback(const ShopItem& item, Ref<Rectangle> from,
                                                const PurchaseResult& result) {
    if (item->Category == ShopCategory::Gems) Runtime::SoundsManager().UI.PlayResourceBuy(ResourceType::Gem);
    if (item->Category == ShopCategory::Coins) Runtime::SoundsManager().UI.PlayResourceBuy(ResourceType::Coin);
    if (IsWorking()) Run(FlyToCounters(item, from, result.granted));
}

// The item, the place and the reward are taken by value, because the routine goes on after its
// caller has returned and references could dangle.
Routine ShopTabController::FlyToCounters(ShopItem item, Ref<Rectangle> from, ShopReward granted) {
    // From here until it is cleared, this id keeps the card in place and blocks further taps.
    activeResourcesAnimationId = item->id;
    LootReceiveAnimated::Resources flying{{ResourceType::Energy, granted.energyAmount},
                                          {ResourceType::Coin, granted.softAmount},
                                          {ResourceType::Gem, granted.hardAmount},
                                          {ResourceType::MagicParts, granted.piecesModel.piecesAmount}};
    // Leaves only what was really gained: with 100 coins and nothing else, one entry remains.
    std::erase_if(flying, [](auto& gain) { return gain.second <= 0; });
    auto* menu = Engine::Scenes().FindFirst<LootReceiveAnimated>();
    if (menu && parentCanvas) co_await menu->AnimateReceiveResources(flying, from, parentCanvas);
    // Cleared before the next call, or `RemoveItemView` would still spare the card.
    activeResourcesAnimationId.clear();
    DestroyItemViewIfNeeded(*item);
}

void ShopTabController::ChestSuccessCallback(const ShopItem&, Ref<Rectangle>, const PurchaseResult& result) {
    Runtime::ResourceSettings().SetTempViewMagicPartsLocked(true);
    auto& boxes = result.granted.lootboxesModel.lootboxes;
    if (boxes.empty()) return;
    bool isFree = result.paidWith == Currency::Free || result.paidWith == Currency::Adv;
    // The box is copied into the callback, since `result` is only a reference and may be gone by
    // the next frame.
    auto open = [box = boxes.front(), isFree] {
        LootBoxOpener::Instance().OpenWithoutPriceWithActions(
            box.LootBox, box.LootBoxActions, [] { Runtime::ResourceSettings().SetTempViewMagicPartsLocked(false); },
            ChestOrigin::shop, isFree);
    };
    // The slides show all parts that the player has of a hero. The new ones are granted after this callback, so the
    // slides open a frame later.
    Scheduler::AfterFrame(open, 1);
}
