/*
 * Declares the card of a chest, which remembers its preview type and its button's first size
 * between redraws.
 */
#pragma once

#include "ui/screens/shop/cards/ShopCard.h"
#include "ui/widgets/input/UIMarker.h"
#include "ui/widgets/motion/RadialGradientAnimation.h"

class LootBoxView;

class ShopChestCard : public ShopCard {
public:
    /* Ignores the loading state, so unlike in ShopCard the loader isn't touched. */
    void SetLoading(bool) override {}
    void SetPreviewType(ShopItemPreviewType) override;

private:
    void Show() override;
    void ShowGround(const LootBoxView&);
    void SizeButton();

    Ref<Image> iconContainer;
    Ref<Text> titleText, descriptionText;
    Ref<RadialGradientAnimation> radialGradientAnimation;
    Ref<UIMarker> uiMarker;
    ShopItemPreviewType previewType = ShopItemPreviewType::Full;
    /* Zero means that the button hasn't been measured yet; SizeButton fills this in on its first
       call. */
    glm::vec2 m_startBuyButtonSize{0};

public:
    FIELDS_WITH_BASE(ShopChestCard, ShopCard, iconContainer, titleText, descriptionText, radialGradientAnimation,
                     uiMarker)
};
