#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/shop/cards/ShopItemView.h"

/// A window of `BuyItemPopup`. Each of its animations ends the one before.
class IInsufficentResource {
public:
    virtual ~IInsufficentResource() = default;

    virtual Sequence AnimateOpen() = 0;
    Sequence AnimateClose();
    virtual Sequence AnimatePurchased() = 0;
    /// Back behind so many newer ones.
    Sequence AnimateToDepth(int depth);
    virtual void SetLoading(bool) = 0;
    virtual void HandlePurchase() = 0;

    Signal<IInsufficentResource&, const ShopItem&> OnPurchase;
    ShopItem config;  ///< of a window with one item
    Ref<Button> closeButton;
    Object& Window() const { return rect->Owner(); }

protected:
    Sequence& NewSequence();
    /// The window comes, and then what it offers.
    Sequence Opening(Object& goods);
    void SayWhatIsMissing(ShopItemType);

    Ref<FadeGroup> canvas;
    Ref<Rectangle> rect;
    Ref<Text> titleText;
    std::vector<Ref<FadeGroup>> onlyInFront;  // would stick out behind a newer window

private:
    Sequence activeSequence;
};
