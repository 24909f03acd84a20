#pragma once

#include "ui/screens/shop/cards/ShopItemView.h"
#include "ui/widgets/buttons/ButtonPrice.h"

/// Beside a `ButtonPrice` of the shop: blue for an ad, a dot for what is free, red for what he can't pay.
class PriceTag : public Component {
public:
    /// The item's price as it is now. The colours go on following the button and the player's purse.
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
