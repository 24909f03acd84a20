/*
 * Ties together the state that three parts of the popup share: filling it with an offer, its
 * motions and its purchase. Build() stores the offer and creates the cards, and the motions and
 * the purchase then work on both. The running purchase and the countdown last longer than a single
 * call, and between them they decide when the popup may close.
 */
#pragma once

#include "core/time/TimeUtils.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/shop/RunningPurchase.h"
#include "ui/screens/shop/cards/ShopItemView.h"
#include "ui/screens/shop/offers/FlyingCard.h"
#include "ui/widgets/buttons/ButtonPrice.h"
#include "ui/widgets/popovers/PopupBackdrop.h"

/// A special offer on the whole screen. Its rewards are fanned out as cards; when it is bought, they fly off and are
/// revealed.
class SpecialOfferPopup : public ShopItemView {
public:
    Signal<> OnClose;

    void Build(const ShopItem&) override;
    void SetCurrency(Currency next) override { buttonPrice->SetCurrency(next); }
    void SetPrice(const std::string& next) override;
    void SetLoading(bool next) override { loader->SetActive(next); }

    Sequence AnimateOpen();
    Sequence AnimatePurchased();

    void HandlePurchase() { TryToPurchase(); }
    void HandleClose();
    /// Closes the popup when the player wants to, but not during a purchase.
    void HandleDismiss();

    void OnCreate() override;

private:
    void BuildCards();
    void UpdateTexts();
    Routine CountDown(DateTime expiresAt);
    void TryToPurchase();
    void HandleResult(const PurchaseResult&);
    // Takes the result by value, since the routine goes on after the reference given to
    // HandleResult() may be gone.
    Routine Reveal(PurchaseResult);

    Ref<ButtonPrice> buttonPrice;
    Ref<Button> button;
    Ref<Object> loader, parentCanvas, tapToClose;
    Ref<Particles> backgroundParticlesFx;
    std::shared_ptr<Template> prefResourceCard, prefCoverUp;
    Ref<Image> iconImage;
    Ref<FadeGroup> global, cardRow, bottomBg, background;
    Ref<Rectangle> iconContainer, bottomGroup, countdown, stripeGroup, stripe, title, subtitle, rainbow, backdrop;
    Ref<Text> titleText, subtitleText, descriptionText, countdownText, remainingText;
    Ref<PopupBackdrop> backGrad;

    ShopItem shopConfig;
    // One card per reward, in the order of the rewards. BuildCards() uses the size as its next
    // index, so this has to be empty when it starts.
    std::vector<Ref<FlyingCard>> views;
    // The motion played last: AnimateOpen() kills it, AnimatePurchased() first brings it to its
    // end.
    Sequence activeSequence;
    RunningPurchase currentPurchase;
    // Empty until an offer with an end is shown, so it is checked before Dispose().
    RoutineHandle countdownCoroutine;
    int updateInterval = 60;  // seconds between two updates of the countdown

public:
    FIELDS(SpecialOfferPopup, buttonPrice, button, loader, parentCanvas, tapToClose, backgroundParticlesFx,
           prefResourceCard, prefCoverUp, iconImage, global, cardRow, bottomBg, background, iconContainer, bottomGroup,
           countdown, stripeGroup, stripe, title, subtitle, rainbow, backdrop, titleText, subtitleText, descriptionText,
           countdownText, remainingText, backGrad)
    CALLS(HandleClose, HandleDismiss)
};
