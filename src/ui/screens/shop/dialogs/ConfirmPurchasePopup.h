#pragma once

#include "ui/screens/shop/dialogs/ShopDialog.h"
#include "ui/widgets/buttons/ButtonPrice.h"

/// Shows an item once more before coins or gems are spent on it.
class ConfirmPurchasePopup : public ShopDialog {
public:
    /// Something that other screens than the shop sell for gems.
    struct Offer {
        std::string icon, words;
        int gems;
    };
    /// Asks whether the player wants to spend the gems. `purchase` is called if he does.
    static void Ask(const Offer&, std::function<void()> purchase);

    void Build(const ShopItem&) override;
    void AnimateOpen() { Opening(0.01f, {&button->Owner()}); }

    void OnCreate() override;

private:
    void Build(const Offer&);

    Ref<Image> sign;  // the picture of an Offer or a special offer
    Ref<Text> subtitle, description;
    Ref<ButtonPrice> buttonPrice;
    Ref<Button> button;

public:
    FIELDS_WITH_BASE(ConfirmPurchasePopup, ShopDialog, sign, subtitle, description, buttonPrice, button)
};
