#pragma once

#include "ui/screens/shop/shortfall/IInsufficentResource.h"
#include "ui/widgets/buttons/ButtonPrice.h"
#include "ui/widgets/buttons/ButtonText.h"

/// Offers one item that contains enough of the missing resource. Whoever lacks coins is first told of a free reward
/// that waits for him.
class InsufficentResource : public ShopItemView, public IInsufficentResource {
public:
    void Build(const ShopItem&) override;
    Sequence AnimateOpen() override;
    Sequence AnimatePurchased() override;
    void SetLoading(bool) override;
    void HandlePurchase() override { OnPurchase.Raise(*this, config); }

    void OnCreate() override;

private:
    void ShowFreeReward();

    Ref<Object> iconTransform, words;
    Ref<Button> button;
    Ref<ButtonText> freeReward;  // stands in the place of `words`
    Ref<ButtonPrice> buttonPrice;
    Ref<ShopItemView> card;

public:
    FIELDS(InsufficentResource, canvas, rect, titleText, closeButton, onlyInFront, iconTransform, button, buttonPrice,
           words, freeReward)
};

/// Offers several items of energy. A tap on a card buys its item. Whoever doesn't want any sees how long he has to wait
/// for his next battle.
class InsufficentMultiResource : public Component, public IInsufficentResource {
public:
    void Build(const std::vector<ShopItem>&);
    Sequence AnimateOpen() override { return Opening(*content); }
    Sequence AnimatePurchased() override { return NewSequence().Wait(0.2f); }
    void SetLoading(bool) override;
    void HandlePurchase() override { OnPurchase.Raise(*this, selectedShopItemModel); }

private:
    Routine CountDown();

    Ref<Object> content;
    Ref<Text> wait;
    std::vector<Ref<ShopItemView>> shopItemViews;
    ShopItem selectedShopItemModel;

public:
    FIELDS(InsufficentMultiResource, canvas, rect, titleText, closeButton, onlyInFront, content, wait)
};
