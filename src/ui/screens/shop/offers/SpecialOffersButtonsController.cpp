/*
 * Keeps a countdown button for each special offer that exists and has an end, and opens the offer
 * when its button is tapped. On start it follows the exist flag of the special offers that the
 * shop has at that time; a change creates or removes the button. Buttons are kept by the offer's
 * id, and a tap looks up that id among the stored offers.
 */
#include "ui/screens/shop/offers/SpecialOffersButtonsController.h"

#include <algorithm>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "engine/ui/controls/Button.h"
#include "meta/shop/ShopModule.h"

void SpecialOffersButtonsController::SetupSpecialOfferCountdowns() {
    for (auto& item : GameServices::Shop().GetShopItems()) {
        if (item->Category != ShopCategory::SpecialOffers) continue;
        specialOffers.push_back(item);
        auto follow = [this, &offer = *item](bool exists) {
            exists ? TryToCreateSpecialOfferIcon(offer) : DestroySpecialOfferIcon(offer);
        };
        disposables += item->AvailableModel.exist.Subscribe(follow, true);
    }
}

void SpecialOffersButtonsController::TryToCreateSpecialOfferIcon(const ShopItemModelBase& offer) {
    auto& available = offer.AvailableModel;
    // The id check keeps an offer from getting a second button if its flag is reported as true
    // twice.
    if (!available.exist.Value() || !available.expiresAt || specialOfferIcons.contains(offer.id)) return;

    auto& object = prefCountdown->Copy(specialOffersContainer.Get());
    object.name = offer.id + "Button";
    auto& countdown = *object.Find<CircularCountdown>();
    auto& looks = offer.RepresentationModel;
    countdown.id = offer.id;
    countdown.expiresAt = *available.expiresAt;
    // An offer from 10:00 to 16:00 has a total of 6 hours; without a start the widget keeps its
    // own value.
    if (available.availableAt) countdown.totalDuration = *available.expiresAt - *available.availableAt;
    countdown.mainIcon = looks.widgetIcon;
    countdown.progColor = looks.widgetProg;
    countdown.bgColor = looks.widgetBg;
    countdown.Build();

    if (auto* button = object.Find<Button>())
        button->onClick.Subscribe([this, id = offer.id] { HandleSpecialOfferClick(id); });
    specialOfferIcons[offer.id] = &countdown;
}

void SpecialOffersButtonsController::DestroySpecialOfferIcon(const ShopItemModelBase& offer) {
    // Taking the entry out lets the offer get a new button later. The Ref may be empty if the
    // button is already gone.
    auto icon = specialOfferIcons.extract(offer.id);
    if (icon && icon.mapped()) icon.mapped()->Owner().Destroy();
}

void SpecialOffersButtonsController::HandleSpecialOfferClick(const std::string& id) const {
    auto offer = std::ranges::find_if(specialOffers, [&id](auto& item) { return item->id == id; });
    if (offer != specialOffers.end()) GameSceneManager::OpenSpecialOfferPopup(*offer, [] {});
}
