#pragma once

#include "ui/screens/claims/timed/IdlePopup.h"
#include "ui/screens/claims/timed/IdlePremiumPopup.h"
#include "ui/screens/menu/LootReceiveAnimated.h"

/// Switches between the two windows of the idle reward, IdlePopup and IdlePremiumPopup.
class IdleController : public Component {
public:
    void GoIdle();
    void GoIdlePremium();
    void Close();
    /// Closes the popup if the device's clock can't be trusted.
    void CheckCheater();
    void OnStartPurchase() { clickToClose->SetActive(false); }
    void OnEndPurchase() { clickToClose->SetActive(true); }
    void VisualizeClaim(const SpawnedRewards&, const CommonRewardModel&, std::function<void()> callback);
    void VisualizeEmit(const SpawnedRewards&);

    void OnStart() override;

    std::shared_ptr<RewardPreviews> prefs;

private:
    static void Move(Component& window, bool forward);
    void GiveEscapeTo(Button&);

    Ref<::IdlePopup> IdlePopup;
    Ref<::IdlePremiumPopup> IdlePremiumPopup;
    Ref<LootReceiveAnimated> lootReceive;
    Ref<Object> flyingResourcesContainer, clickToClose;

public:
    FIELDS(IdleController, prefs, IdlePopup, IdlePremiumPopup, lootReceive, flyingResourcesContainer, clickToClose)
    CALLS(Close)
};
