#pragma once

#include "ui/screens/shop/dialogs/ShopDialog.h"
#include "ui/widgets/buttons/ButtonText.h"

/// For an item that costs several ads: for each ad that was watched, a ticket flies to the claim button.
class CinemaPopup : public ShopDialog {
public:
    void Build(const ShopItem&) override;

    void OnCreate() override;

private:
    void SetAdTicketsText(int tickets);
    void UpdateButtons();
    Routine FlyTicket();

    Ref<Object> canvas, claimProgress;
    std::shared_ptr<Template> ticketOriginal;
    Ref<Button> adViewButton, claimButton;
    Ref<ButtonText> claimButtonText;

    ShopItem m_config;
    std::string lastTicketsText;
    Tween pulse;

public:
    FIELDS_WITH_BASE(CinemaPopup, ShopDialog, canvas, claimProgress, ticketOriginal, adViewButton, claimButton,
                     claimButtonText)
};
