#pragma once

#include "ui/screens/menu/widgets/CircularCountdown.h"
#include "ui/screens/shop/cards/ShopItemView.h"

/// Creates a round button beside the menu's planet for each special offer that has a time limit.
class SpecialOffersButtonsController : public Component {
public:
    void TryToCreateSpecialOfferIcon(const ShopItemModelBase& offer);
    void DestroySpecialOfferIcon(const ShopItemModelBase& offer);
    void HandleSpecialOfferClick(const std::string& id) const;

    void OnStart() override { SetupSpecialOfferCountdowns(); }

private:
    void SetupSpecialOfferCountdowns();

    Ref<Object> specialOffersContainer;
    std::shared_ptr<Template> prefCountdown;
    std::map<std::string, Ref<CircularCountdown>> specialOfferIcons;
    std::vector<ShopItem> specialOffers;

public:
    FIELDS(SpecialOffersButtonsController, specialOffersContainer, prefCountdown)
};
