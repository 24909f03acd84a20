#pragma once

#include "ui/screens/shop/cards/ShopCard.h"

/// A pack of energy, coins or gems.
class ShopCardSmall : public ShopCard {
public:
    void SetLoading(bool nextLoading) override;
    void SetPreviewType(ShopItemPreviewType) override;

private:
    void Show() override;

    Ref<Image> icon;
    Ref<Text> amountText, titleText;
    CardColor cardColor = CardColor::Red;
    std::shared_ptr<Icon> iconSmall;  // the picture for an item that has none of its own
    Colour redBg, violetBg, blueBg;

public:
    FIELDS_WITH_BASE(ShopCardSmall, ShopCard, icon, amountText, titleText, cardColor, iconSmall, redBg, violetBg,
                     blueBg)
};
