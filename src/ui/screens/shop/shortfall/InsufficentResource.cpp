/*
 * Fills the two kinds of window and connects their buttons. A tap ends in HandlePurchase, which
 * only raises OnPurchase with an item; the purchase itself is up to the subscriber.
 */
#include "ui/screens/shop/shortfall/InsufficentResource.h"

#include "meta/shop/items/ShopItemModelBase.h"
#include "ui/screens/shop/cards/PriceTag.h"
#include "ui/screens/shop/dialogs/ShopDialog.h"

void InsufficentResource::OnCreate() {
    button->onClick.Subscribe([this] { HandlePurchase(); });
}

void InsufficentResource::Build(const ShopItem& item) {
    config = item;
    SetTitleFor(item->Type);
    PriceTag::Show(*buttonPrice, item);
    // Follows later price changes while the window is open.
    disposables += item->PriceModel.price.Subscribe([this](auto& price) { buttonPrice->SetPrice(price); });
    card = MakeCard(item, *iconTransform, ShopItemPreviewType::Minimal);
}

void InsufficentResource::SetLoading(bool nextLoading) {
    if (card) card->SetLoading(nextLoading);
}

Sequence InsufficentResource::AnimateOpen() {
    auto opening = Opening(*iconTransform);
    // Part of the same sequence, so the pulse waits for the goods and ends when another animation
    // begins.
    AppendPulse(opening, button->Owner(), 1.05f);
    return opening;
}

Sequence InsufficentResource::AnimatePurchased() {
    return NewSequence().Wait(0.2f).Call([this] { buttonPrice->SetPurchased(true); }).Wait(0.2f);
}

// ---- InsufficentMultiResource

void InsufficentMultiResource::Build(const std::vector<ShopItem>& items) {
    if (items.empty()) return;
    // The first item is selected until a card is tapped, and its type alone decides the title.
    selectedShopItemModel = items.front();
    SetTitleFor(items.front()->Type);
    for (auto& item : items) {
        auto* card = ShopItemView::MakeCard(item, *content, ShopItemPreviewType::Compact);
        if (!card) continue;
        shopItemViews.emplace_back(card);
        // Captures the item by value, as the tap comes long after Build has returned. The
        // selection must be set before HandlePurchase reads it.
        card->Owner().Find<Button>()->onClick.Subscribe([this, item] {
            selectedShopItemModel = item;
            HandlePurchase();
        });
    }
}

void InsufficentMultiResource::SetLoading(bool nextLoading) {
    for (auto& card : shopItemViews) card->SetLoading(nextLoading);
}
