#pragma once

#include "ui/screens/shop/cards/ShopItemView.h"
#include "ui/widgets/buttons/ButtonPrice.h"

/// Marks the `ButtonPrice` of its object: a blue button for an ad, a badge if the item is free, a red price if the
/// player can't pay it.
class PriceTag : public Component {
public:
    /// Shows the item's current price on the button. From then on the marks follow the button and what the player has.
    static void Show(ButtonPrice&, const ShopItem&);

    void OnFrame() override;

    FIELDS(PriceTag)

private:
    struct Look {
        bool isAd, isFree, isTooDear;
        bool operator==(const Look&) const = default;
    };
    Look Wanted() const;

    ShopItem item;
    Ref<ButtonPrice> button;
    std::optional<Look> shown;
};
