/*
 * Declares the windows for a single item and for a choice of items. Both must be filled with Build
 * before they open; from then on the stack handles them alike through IInsufficentResource.
 */
#pragma once

#include "ui/screens/shop/shortfall/IInsufficentResource.h"
#include "ui/widgets/buttons/ButtonPrice.h"

/// Offers one item that contains enough of the missing resource.
class InsufficentResource : public ShopItemView, public IInsufficentResource {
public:
    void Build(const ShopItem&) override;
    Sequence AnimateOpen() override;
    Sequence AnimatePurchased() override;
    void SetLoading(bool) override;
    // Sends `config`, which Build has set.
    void HandlePurchase() override { OnPurchase.Raise(*this, config); }

    void OnCreate() override;

private:
    Ref<Object> iconTransform;
    Ref<Button> button;
    Ref<ButtonPrice> buttonPrice;
    // Can be null, so SetLoading checks it first.
    Ref<ShopItemView> card;

public:
    FIELDS(InsufficentResource, canvas, rect, titleText, closeButton, onlyInFront, iconTransform, button, buttonPrice)
};

/// Offers several items. A tap on a card buys its item.
class InsufficentMultiResource : public Component, public IInsufficentResource {
public:
    void Build(const std::vector<ShopItem>&);
    Sequence AnimateOpen() override { return Opening(*content); }
    // There is no price button to mark as bought here, so this is just a short pause.
    Sequence AnimatePurchased() override { return NewSequence().Wait(0.2f); }
    void SetLoading(bool) override;
    void HandlePurchase() override { OnPurchase.Raise(*this, selectedShopItemModel); }

private:
    Ref<Object> content;
    std::vector<Ref<ShopItemView>> shopItemViews;
    // Starts as the first item, then follows the card tapped last.
    ShopItem selectedShopItemModel;

public:
    FIELDS(InsufficentMultiResource, canvas, rect, titleText, closeButton, onlyInFront, content)
};
