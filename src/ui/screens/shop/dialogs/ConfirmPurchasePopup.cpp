#include "ui/screens/shop/dialogs/ConfirmPurchasePopup.h"

#include <fmt/format.h>

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/shop/cards/PriceTag.h"
#include "ui/widgets/buttons/ButtonWarning.h"

void GameSceneManager::OpenConfirmPurchasePopup(ShopItem item, Callback purchaseCallback) {
    OpenPopup<ConfirmPurchasePopup>("ConfirmPurchase", [&](auto& popup) {
        popup.Build(item);
        popup.AnimateOpen();
        popup.purchaseCallback = std::move(purchaseCallback);
    });
}

void ConfirmPurchasePopup::Ask(const Offer& offer, std::function<void()> purchase) {
    OpenPopup<ConfirmPurchasePopup>("ConfirmPurchase", [&](auto& popup) {
        popup.Build(offer);
        popup.AnimateOpen();
        popup.purchaseCallback = [&popup, purchase = std::move(purchase)] {
            if (popup.Owner().template Find<Popup>()->IsClosing()) return;  // a second tap would pay again
            popup.HandleClose(0);
            purchase();
        };
    });
}

void ConfirmPurchasePopup::OnCreate() {
    ShopDialog::OnCreate();
    button->onClick.Subscribe([this] { Purchase(); });
}

void ConfirmPurchasePopup::Build(const Offer& offer) {
    sign->icon = Engine::Assets().Find<Icon>(offer.icon);
    sign->Owner().SetActive(true);
    subtitle->Owner().SetActive(false);
    description->SetValue(offer.words);
    buttonPrice->SetPrice(std::to_string(offer.gems));
    buttonPrice->SetCurrency(Currency::Hard);
    buttonPrice->Owner().Find<ButtonWarning>()->SetIsWarning(Runtime::ResourceSettings().gems->Value() <
                                                             float(offer.gems));
}

/// What the player keeps after an offer, whose own words he has just read. Empty if he can't pay it, or if it costs
/// only ads.
static std::string WhatIsLeft(const PriceModel& price) {
    if (price.currency.Value() == Currency::Adv) return "";
    auto& owned = Runtime::ResourceSettings();
    bool isGems = price.currency.Value() == Currency::Hard;
    int left = ToInt((isGems ? owned.gems : owned.coins)->Value() - price.priceValue);
    if (left < 0) return "";
    return FillIn(Engine::Terms().Find("shop.confirm.left"),
                  {fmt::format("<sprite={}> {}", isGems ? "Gem" : "Coin", left)});
}

void ConfirmPurchasePopup::Build(const ShopItem& item) {
    PriceTag::Show(*buttonPrice, item);
    disposables += item->PriceModel.price.Subscribe([this, item](auto&) { PriceTag::Show(*buttonPrice, item); });
    auto& looks = item->RepresentationModel;
    if (item->Type == ShopItemType::Special) {  // its card is wider than the window
        sign->icon = looks.icon;
        sign->Owner().SetActive(true);
    } else if (!ShowCard(item)) {
        return;
    }

    if (!looks.title.empty()) titleText->SetValue(looks.title);
    std::chrono::duration<double, std::milli> lasts(item->ShopItemBalanceData.availability.workDuration);
    subtitle->Owner().SetActive(lasts.count() != 0);
    subtitle->SetTerm("shop.boosts.lastsfor",
                      {std::to_string(std::chrono::duration_cast<std::chrono::hours>(lasts).count())});
    auto words = item->Type == ShopItemType::Special ? WhatIsLeft(item->PriceModel) : looks.description;
    description->Owner().SetActive(!words.empty());
    description->SetValue(words);
}
