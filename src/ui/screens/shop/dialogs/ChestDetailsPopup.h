#pragma once

#include "engine/ui/graphics/Image.h"
#include "ui/screens/shop/dialogs/ShopDialog.h"
#include "ui/widgets/buttons/ButtonPrice.h"

struct LootBox;

/// Shows what a chest may contain and, in the shop, its price.
class ChestDetailsPopup : public ShopDialog {
public:
    void Build(const ShopItem&) override;
    void BuildPreview(const LootBox&);
    void AnimateOpen();

    /// Formats a range like "50 - 120", or as one number if both ends are equal.
    static std::string CountText(float min, float max);

    void OnCreate() override;

private:
    void DisplayValues(const LootBox&);

    Ref<Image> iconContainer;
    Ref<ButtonPrice> price;
    Ref<Button> button;
    Ref<Object> buttonContainer, tokensContainer, coinsContainer, energyContainer, equipContainer;
    Ref<Object> tokensIcon, coinsIcon, energyIcon;
    Ref<Text> tokensValue, coinsValue, energyValue, equipValue;

public:
    FIELDS_WITH_BASE(ChestDetailsPopup, ShopDialog, iconContainer, price, button, buttonContainer, tokensContainer,
                     coinsContainer, energyContainer, equipContainer, tokensIcon, coinsIcon, energyIcon, tokensValue,
                     coinsValue, energyValue, equipValue)
};
