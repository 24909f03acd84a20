/*
 * Presents the idle reward collected so far as cards, with hourly rates, the elapsed time and a
 * claim button that doubles as a countdown. Show() takes a snapshot of the reward, while OnFrame()
 * keeps the texts current. A claim goes to the idle rewards service first, and only a successful
 * one rebuilds the cards and starts the animation through the controller.
 */
#include "ui/screens/claims/timed/IdlePopup.h"

#include "core/GameServices.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/claims/timed/IdleController.h"
#include "ui/widgets/WidgetMoves.h"

void IdlePopup::OnStart() {
    GameServices::IdleRewards().ScheduleUpdateCanClaim();
    disposables += GameServices::IdleRewards().CanClaim.Subscribe([this](bool can) { OnCanClaimChanged(can); }, true);
    disposables +=
        GameServices::IdleRewards().PremiumAvailable.Subscribe([this](bool can) { OnCanGetPremiumChanged(can); }, true);
    SetupButtons();
}

void IdlePopup::SetupButtons() {
    disposables += claimButton->onClick.Subscribe([this] { HandleClaim(); });
    disposables += claimPremiumButton->onClick.Subscribe([this] { HandleOpenClaimPremium(); });
    disposables += backButton->onClick.Subscribe([this] { HandleBack(); });
}

void IdlePopup::Show() {
    OpacityTo(*canvasGroup, 1, 0.4f).From(0);
    Owner().SetActive(true);
    SpawnRewards(GameServices::IdleRewards().CurrentIdleReward().RewardElements);
    SetRates();
}

// Serves both the opening of the window and a claim, so it begins by removing the cards of the
// previous call.
void IdlePopup::SpawnRewards(const std::vector<RewardElementBalanceData>& elements) {
    Reset();
    SpawnPreviews(spawnedRewards, elements, *idleController->prefs, *rewardsContainer);
    FillTray(*rewardsContainer, spawnedRewards.size());
}

void IdlePopup::Reset() {
    DestroyPreviews(spawnedRewards);
    // The fade started by HandleClaim() may still be waiting out its delay. Left alive, it would
    // bring the note up over the new cards.
    Engine::Tweens().Kill(*emptyNote);
    emptyNote->opacity = 0;
}

void IdlePopup::SetRates() {
    auto set = [](ResourceRateElement& row, const IdleEarnings::Rate& rate) { row.Set(rate.text, rate.visible); };
    set(*coinsRateElement, IdleEarnings::SoftRatePerHour());
    set(*scrollsRateElement, IdleEarnings::ScrollsRatePerHour());
    set(*tokensRateElement, IdleEarnings::TokensRatePerHour());
    set(*keysRateElement, IdleEarnings::KeysRatePerHour());
}

// The cards aren't touched here, so they can lag behind the reward while the elapsed time goes on.
void IdlePopup::OnFrame() {
    mistleTime->SetValue(Engine::Terms().Find("idle.time") + FormatElapsed(GameServices::IdleRewards().MistleTime()));
    UpdateClaimButtonText();
}

void IdlePopup::OnCanClaimChanged(bool canClaim) {
    SetPressable(*claimButton, canClaim);
    UpdateClaimButtonText();
}

// Called each frame for the countdown, and from OnCanClaimChanged() so that the label changes
// together with the button's state.
void IdlePopup::UpdateClaimButtonText() {
    if (GameServices::IdleRewards().CanClaim.Value()) return claimButtonText->SetTerm("shop.other.claim");
    auto wait = FormatCountdown(GameServices::IdleRewards().MSBeforeCanClaim());
    claimButtonText->SetText(FillIn(Engine::Terms().Find("idle.claim.remaining"), {wait}));
}

void IdlePopup::HandleClaim() {
    // Taken before the claim, because afterwards the service's current reward is no longer the one
    // that was claimed.
    auto bundle = GameServices::IdleRewards().CurrentIdleReward();
    // A refused claim leaves the cards and the note as they are.
    if (!GameServices::IdleRewards().ClaimIntent().Success) return;
    // The reward has grown while the popup was open, so new cards must show what was claimed.
    SpawnRewards(bundle.RewardElements);
    // The new cards have to be in place before the animation starts from them.
    Engine::Ui().layouts.Arrange(Rectangle::On(*rewardsContainer));
    idleController->VisualizeClaim(spawnedRewards, bundle, {});
    // The delay leaves the cards time to play their claim animation: the note starts to appear
    // after 0.7 and is fully visible after 1.0.
    OpacityTo(*emptyNote, 1, 0.3f).Delay(0.7f);
}

void IdlePopup::HandleOpenClaimPremium() {
    idleController->GoIdlePremium();
}

void IdlePopup::HandleBack() {
    idleController->Close();
}
