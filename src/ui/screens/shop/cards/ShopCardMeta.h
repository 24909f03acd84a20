#pragma once

#include "engine/ui/layout/Layout.h"
#include "ui/screens/shop/cards/ShopCard.h"

/// A boost that lasts for some time. Once it is bought, the time left is shown in place of the price.
class ShopCardMeta : public ShopCard {
public:
    void SetPreviewType(ShopItemPreviewType) override;
    void SetPurchased(bool nextPurchased) override;
    void SetButtonState(bool state);

    void OnEnable() override { RestartCounter(); }

private:
    void Show() override;
    void RestartCounter();
    Routine CountDown();

    Ref<Text> title, subtitle, counterText;
    Ref<Layout> contentLayout;
    Ref<Object> counterContainer;
    CardColor cardColor = CardColor::Red;
    Colour redBg, violetBg, blueBg, darkBlueBg;
    int updateInterval = 1;  // seconds between two updates of the time left

public:
    FIELDS_WITH_BASE(ShopCardMeta, ShopCard, title, subtitle, counterText, contentLayout, counterContainer, cardColor,
                     redBg, violetBg, blueBg, darkBlueBg)
};
