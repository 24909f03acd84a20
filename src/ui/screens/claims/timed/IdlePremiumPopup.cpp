/*
 * Offers a fixed span of idle rewards in exchange for an ad or gems. Both buttons send an intent
 * to the idle rewards service and continue in its callback, where success plays the rewards and
 * returns to the idle window. Whether the buttons or their stub are visible is read afresh from
 * the service by CheckStub() after each event that may have changed it.
 */
#include "ui/screens/claims/timed/IdlePremiumPopup.h"

#include <fmt/format.h>

#include "core/GameServices.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "meta/ads/AdvModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/claims/timed/IdleController.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/widgets/WidgetMoves.h"

void IdlePremiumPopup::OnStart() {
    disposables += advButton->onClick.Subscribe([this] { HandleAdv(); });
    disposables += purchaseButton->onClick.Subscribe([this] { HandlePurchase(); });
    disposables += backButton->onClick.Subscribe([this] { HandleClose(); });
    auto& canShow = GameServices::Ads().CanShow(IdleRewardsModule::placement, true);
    disposables += canShow.Subscribe(
        [this](bool can) {
            CheckStub();
            AdvButtonSetInteractable(can);
        },
        true);
    // `canShow` isn't enough: if there is no ad, it stays false when the waiting time ends, but the player can then pay
    // with gems.
    disposables += GameServices::IdleRewards().PremiumAvailable.Subscribe([this](bool) { CheckStub(); });
    SetTexts();
}

void IdlePremiumPopup::SetTexts() {
    // Converts to minutes without rounding, and {:g} drops needless zeros: 2 hours give "120" and
    // 90 seconds give "1.5".
    double minutes = std::chrono::duration<double, std::ratio<60>>(GameServices::IdleRewards().PremiumDelay()).count();
    premiumTime->SetValue("+ " +
                          FillIn(Engine::Terms().Find("idle.extraearnings.plus"), {fmt::format("{:g}", minutes)}));
    gemPrice->SetText(std::to_string(GameServices::IdleRewards().PremiumGemsPrice()));
}

void IdlePremiumPopup::Show() {
    Owner().SetActive(true);
    // Hide() may still be fading out. Its completion would deactivate the window that has just
    // been shown.
    Engine::Tweens().Kill(*canvasGroup);
    canvasGroup->hits = true;
    OpacityTo(*canvasGroup, 1, 0.4f).From(0);
    CheckStub();
    SpawnRewards(GameServices::IdleRewards().CurrentIdlePremiumReward().RewardElements);
}

void IdlePremiumPopup::Hide() {
    Engine::Tweens().Kill(*canvasGroup);
    // Stops taps from landing on the window while it fades, since it remains active until the fade
    // is complete.
    canvasGroup->hits = false;
    OpacityTo(*canvasGroup, 0, 0.3f).OnComplete([this] { Owner().SetActive(false); });
}

void IdlePremiumPopup::SpawnRewards(const std::vector<RewardElementBalanceData>& elements) {
    SpawnPreviews(spawnedRewards, elements, *idleController->prefs, *rewardsContainer);
    FillTray(*rewardsContainer, spawnedRewards.size());
}

// Exactly one of the two is active after this call.
void IdlePremiumPopup::CheckStub() {
    bool allowed = GameServices::IdleRewards().IdlePremiumAllowed();
    stub->SetActive(!allowed);
    buttons->SetActive(allowed);
}

// The icon is dimmed separately, by halving its colour channels while no ad can be shown.
void IdlePremiumPopup::AdvButtonSetInteractable(bool can) {
    SetPressable(*advButton, can);
    advIcon->colour = can ? Colour{1, 1, 1, 1} : Colour{0.5f, 0.5f, 0.5f, 1};
}

void IdlePremiumPopup::OnFrame() {
    double wait = GameServices::Ads().MillisecondsToCooldown(IdleRewardsModule::placement);
    timeToClaim->SetValue(Engine::Terms().Find("idle.timetonext") + FormatCountdown(ToInt(wait)));
}

void IdlePremiumPopup::HandleClose() {
    idleController->GoIdle();
}

// Delays the call by one frame and holds the controller by Ref, because it may be gone by then. In
// that case the call is dropped.
void IdlePremiumPopup::CallControllerNextFrame(void (IdleController::*what)()) {
    Scheduler::AfterFrame(
        [controller = idleController, what] {
            if (controller) (controller.Get()->*what)();
        },
        1);
}

void IdlePremiumPopup::HandlePurchase() {
    CallControllerNextFrame(&IdleController::OnStartPurchase);
    GameServices::IdleRewards().PurchaseIdlePremiumIntent([self = Ref<IdlePremiumPopup>(this)](bool success) {
        // The answer can come after the popup has been destroyed, which is why the callback holds
        // a Ref and not a bare pointer.
        if (!self) return;
        // Deferred just like the start. Called directly, it could overtake OnStartPurchase() when
        // the answer comes at once, and closing by a click would then stay switched off.
        self->CallControllerNextFrame(&IdleController::OnEndPurchase);
        self->CheckStub();
        if (success) self->OnSuccessPurchase();
    });
}

void IdlePremiumPopup::HandleAdv() {
    GameServices::IdleRewards().AdvIdlePremiumIntent([self = Ref<IdlePremiumPopup>(this)](bool success) {
        if (!self) return;
        self->CheckStub();
        if (success)
            self->OnSuccessPurchase();
        else
            ShowRefusal(Engine::Terms().Find("idle.error.connection"));
    });
}

void IdlePremiumPopup::OnSuccessPurchase() {
    idleController->VisualizeEmit(spawnedRewards);
    // Waits for 0.4 so that the resources are seen leaving the cards before the window goes.
    // Keeping the timer in disposables ties it to this component, whose pointer it uses.
    disposables += Scheduler::AfterGameTime([this] { idleController->GoIdle(); }, 0.4f, /*unscaled=*/true);
}
