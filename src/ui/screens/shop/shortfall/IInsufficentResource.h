#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/shop/cards/ShopItemView.h"

/// One of the windows that `BuyItemPopup` stacks. It offers a resource that the player lacks. When one of its
/// animations begins, the running one ends.
class IInsufficentResource {
public:
    virtual ~IInsufficentResource() = default;

    virtual Sequence AnimateOpen() = 0;
    Sequence AnimateClose();
    virtual Sequence AnimatePurchased() = 0;
    /// Moves the window back, behind `depth` newer ones.
    Sequence AnimateToDepth(int depth);
    virtual void SetLoading(bool) = 0;
    virtual void HandlePurchase() = 0;

    Signal<IInsufficentResource&, const ShopItem&> OnPurchase;
    ShopItem config;  ///< the offered item, if the window offers only one
    Ref<Button> closeButton;
    Object& Window() const { return rect->Owner(); }

protected:
    Sequence& NewSequence();
    /// The opening: the window appears, and then what it offers.
    Sequence Opening(Object& goods);
    void SetTitleFor(ShopItemType);

    Ref<FadeGroup> canvas;
    Ref<Rectangle> rect;
    Ref<Text> titleText;
    // Parts that are hidden while a newer window is in front, since they would stick out behind it.
    std::vector<Ref<FadeGroup>> onlyInFront;

private:
    Sequence activeSequence;
};
