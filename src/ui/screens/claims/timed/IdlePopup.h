/*
 * Declares the first window of the idle popup. It belongs to an IdleController, which shows it and
 * to which it hands over closing, switching to the premium window and claim effects.
 */
#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/rewards/VisualizeClaimHelper.h"
#include "ui/widgets/buttons/ButtonBadge.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/texts/ResourceRateElement.h"

// A forward declaration is needed here, since the controller's header includes this one.
class IdleController;
struct RewardElementBalanceData;

/// Shows the idle reward that has accumulated so far, and how much is added each hour.
class IdlePopup : public Component {
public:
    void Show();
    void SpawnRewards(const std::vector<RewardElementBalanceData>&);
    // Removes the cards and hides the note that may have replaced them.
    void Reset();
    void HandleClaim();
    void HandleOpenClaimPremium();
    void HandleBack();

    void OnStart() override;
    void OnFrame() override;

    // Public because IdleController passes it to the popup as the current close button.
    Ref<Button> backButton;

private:
    void SetRates();
    void SetupButtons();
    void UpdateClaimButtonText();
    void OnCanClaimChanged(bool);
    // The badge on the premium button tells the player that the premium reward can be had now.
    void OnCanGetPremiumChanged(bool available) { extraBadge->SetActive(available); }

    Ref<Object> rewardsContainer;
    Ref<Text> mistleTime;
    Ref<ResourceRateElement> coinsRateElement, scrollsRateElement, tokensRateElement, keysRateElement;
    Ref<ButtonText> claimButtonText;
    Ref<Button> claimButton, claimPremiumButton;
    Ref<FadeGroup> canvasGroup;
    Ref<FadeGroup> emptyNote;  // a note that replaces the cards once they are claimed
    Ref<IdleController> idleController;
    Ref<ButtonBadge> extraBadge;
    // The cards now in the tray. They must stay alive for the claim animation, which starts from
    // them.
    SpawnedRewards spawnedRewards;

public:
    FIELDS(IdlePopup, rewardsContainer, mistleTime, coinsRateElement, scrollsRateElement, tokensRateElement,
           keysRateElement, claimButtonText, claimButton, claimPremiumButton, backButton, canvasGroup, emptyNote,
           idleController, extraBadge)
};
