/*
 * Fills the popup that asks for a last confirmation of a purchase. The price is shown first and
 * follows later changes, then come the item's card, title, duration and description. The button
 * runs the purchase callback.
 */
#include "ui/screens/shop/dialogs/ConfirmPurchasePopup.h"

#include "core/GameSceneManager.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/shop/cards/PriceTag.h"

void GameSceneManager::OpenConfirmPurchasePopup(ShopItem item, Callback purchaseCallback) {
    OpenPopup<ConfirmPurchasePopup>("ConfirmPurchase", [&](auto& popup) {
        popup.Build(item);
        popup.AnimateOpen();
        popup.purchaseCallback = std::move(purchaseCallback);
    });
}

void ConfirmPurchasePopup::OnCreate() {
    ShopDialog::OnCreate();
    button->onClick.Subscribe([this] { Purchase(); });
}

void ConfirmPurchasePopup::Build(const ShopItem& item) {
    PriceTag::Show(*buttonPrice, item);
    // The lambda holds its own pointer to the item, which keeps the item alive as long as the
    // subscription.
    disposables += item->PriceModel.price.Subscribe([this, item](auto&) { PriceTag::Show(*buttonPrice, item); });
    // An item without a card still has its price on the button, but its texts aren't filled in.
    if (!ShowCard(item)) return;

    auto& looks = item->RepresentationModel;
    if (!looks.title.empty()) titleText->SetValue(looks.title);
    std::chrono::duration<double, std::milli> lasts(item->ShopItemBalanceData.availability.workDuration);
    subtitle->Owner().SetActive(lasts.count() != 0);
    // Only full hours are counted: 5,400,000 milliseconds, or 1.5 hours, give "1".
    subtitle->SetTerm("shop.boosts.lastsfor",
                      {std::to_string(std::chrono::duration_cast<std::chrono::hours>(lasts).count())});
    description->Owner().SetActive(!looks.description.empty());
    description->SetValue(looks.description);
}
