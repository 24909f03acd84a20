#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/shop/cards/ShopItemView.h"
#include "ui/widgets/buttons/ButtonPrice.h"

enum class CardColor { Red, Violet, Orange, Purple, Blue, DarkBlue };
NAMES(CardColor, Red, Violet, Orange, Purple, Blue, DarkBlue)

/// A card with a price. It is updated when the item's contents or the language change.
class ShopCard : public ShopItemView {
public:
    void Build(const ShopItem&) override;
    void SetLoading(bool nextLoading) override;
    void SetPreviewType(ShopItemPreviewType) override;
    void SetPurchased(bool nextPurchased) override { btn->SetPurchased(nextPurchased); }
    void SetCurrency(Currency nextCurrency) override { btn->SetCurrency(nextCurrency); }
    void SetPrice(const std::string& nextPrice) override { btn->SetPrice(nextPrice); }

protected:
    virtual void Show() = 0;
    void ShowPrice();  ///< shows the price, or that the item is bought
    /// Colours the background, which the template shades in a circle: pale around the picture, this colour at the edge.
    void Paint(Colour);
    void GreyOut(bool is) { bg->tint = is ? Colour{0.5f, 0.5f, 0.5f} : Colour(); }

    ShopItem config;
    Ref<ButtonPrice> btn;
    Ref<Image> bg;
    Ref<Object> loader;

private:
    Disposables following;

public:
    void OnDestroy() override { following.Dispose(); }

    FIELDS(ShopCard, btn, bg, loader)
};
