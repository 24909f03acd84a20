/*
 * Binds a card to one shop item and redraws it through the derived class's Show. Build subscribes
 * to the item's rewards and to the language, so Show must give the same result however often it
 * runs.
 */
#include "ui/screens/shop/cards/ShopCard.h"

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/controls/Button.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "ui/screens/shop/cards/PriceTag.h"

void ShopCard::Build(const ShopItem& item) {
    config = item;
    // Drops the subscriptions to the previous item, so that a card that is built again doesn't
    // redraw for both.
    following.Dispose();
    following += item->RewardModel.OnChanged.Subscribe([this] { Show(); });
    following += Engine::Terms().languageChanged.Subscribe([this] { Show(); });
    Show();
}

void ShopCard::ShowPrice() {
    btn->SetPurchased(config->AvailableModel.purchased.Value());
    PriceTag::Show(*btn, config);
}

void ShopCard::Paint(Colour edge) {
    bg->colour = Mix(edge, Colour(), 0.55f);
    bg->bottom = edge;
}

void ShopCard::SetLoading(bool nextLoading) {
    if (loader) loader->SetActive(nextLoading);
}

void ShopCard::SetPreviewType(ShopItemPreviewType nextType) {
    if (nextType != ShopItemPreviewType::Minimal) return;
    btn->Owner().SetActive(false);
    if (auto* whole = Owner().Find<Button>()) whole->interactable = false;
}
