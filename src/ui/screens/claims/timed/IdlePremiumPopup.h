/*
 * Declares the second window of the idle popup, where extra rewards are bought. It is shown and
 * hidden by IdleController, and reports the start and end of a purchase back to it.
 */
#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/rewards/VisualizeClaimHelper.h"
#include "ui/widgets/buttons/ButtonText.h"

// Declared and not included, as the controller's header includes this one.
class IdleController;
struct RewardElementBalanceData;

/// Sells some hours of idle rewards at once, for an ad or for gems.
class IdlePremiumPopup : public Component {
public:
    void Show();
    // Starts a fade. The object is deactivated when the fade completes, not when this returns.
    void Hide();
    void SpawnRewards(const std::vector<RewardElementBalanceData>&);
    void HandlePurchase();
    void HandleAdv();
    void HandleClose();

    void OnStart() override;
    void OnFrame() override;

    // Public so that IdleController can make it the popup's close button while this window is in
    // front.
    Ref<Button> backButton;

private:
    void CheckStub();
    void SetTexts();
    void AdvButtonSetInteractable(bool);
    void OnSuccessPurchase();
    // Takes a member function of the controller without arguments, such as OnStartPurchase.
    void CallControllerNextFrame(void (IdleController::*what)());

    Ref<Object> rewardsContainer;
    Ref<FadeGroup> canvasGroup;
    Ref<Text> premiumTime, timeToClaim;
    Ref<ButtonText> gemPrice;
    Ref<Object> stub, buttons;  // `stub` replaces the buttons for buying while the purchase isn't allowed
    Ref<Image> advIcon;
    Ref<Button> advButton, purchaseButton;
    Ref<IdleController> idleController;
    // The cards in the tray, from which the rewards fly after a purchase.
    SpawnedRewards spawnedRewards;

public:
    FIELDS(IdlePremiumPopup, rewardsContainer, canvasGroup, premiumTime, timeToClaim, gemPrice, stub, buttons, advIcon,
           advButton, purchaseButton, backButton, idleController)
};
