#pragma once

#include "ui/screens/shop/dialogs/ShopDialog.h"
#include "ui/widgets/buttons/ButtonPrice.h"

/// Shows an item once more before coins or gems are spent on it.
class ConfirmPurchasePopup : public ShopDialog {
public:
    void Build(const ShopItem&) override;
    void AnimateOpen() { Opening(0.01f, {&button->Owner()}); }

    void OnCreate() override;

private:
    Ref<Text> subtitle, description;
    Ref<ButtonPrice> buttonPrice;
    Ref<Button> button;

public:
    FIELDS_WITH_BASE(ConfirmPurchasePopup, ShopDialog, subtitle, description, buttonPrice, button)
};
