#include "ui/screens/claims/timed/IdlePopup.h"

#include "core/GameServices.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/claims/timed/IdleController.h"
#include "ui/widgets/WidgetMoves.h"

static IdleRewardsModule& Absence() {
    return *GameServices::Instance().idleRewardsModule;
}

void IdlePopup::OnStart() {
    Absence().ScheduleUpdateCanClaim();
    disposables += Absence().CanClaim.Subscribe([this](bool can) { OnCanClaimChanged(can); }, true);
    disposables += Absence().PremiumAvailable.Subscribe([this](bool can) { OnCanGetPremiumChanged(can); }, true);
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
    SpawnRewards(Absence().CurrentIdleReward().RewardElements);
    SetRates();
}

void IdlePopup::SpawnRewards(const std::vector<RewardElementBalanceData>& elements) {
    Reset();
    SpawnPreviews(spawnedRewards, elements, *idleController->prefs, *rewardsContainer);
    FillTray(*rewardsContainer, spawnedRewards.size());
}

void IdlePopup::Reset() {
    DestroyPreviews(spawnedRewards);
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

void IdlePopup::OnFrame() {
    mistleTime->SetValue(Engine::Terms().Find("idle.time") + FormatElapsed(Absence().MistleTime()));
    UpdateClaimButtonText();
}

void IdlePopup::OnCanClaimChanged(bool canClaim) {
    SetPressable(*claimButton, canClaim);
    UpdateClaimButtonText();
}

void IdlePopup::UpdateClaimButtonText() {
    if (Absence().CanClaim.Value()) return claimButtonText->SetTerm("shop.other.claim");
    auto wait = FormatCountdown(Absence().MSBeforeCanClaim());
    claimButtonText->SetText(FillIn(Engine::Terms().Find("idle.claim.remaining"), {wait}));
}

void IdlePopup::HandleClaim() {
    auto bundle = Absence().CurrentIdleReward();
    if (!Absence().ClaimIntent().Success) return;
    SpawnRewards(bundle.RewardElements);  // the reward has grown while the popup was open, and the cards have to show
                                          // what was claimed
    Engine::Ui().layouts.Arrange(Rectangle::On(*rewardsContainer));
    idleController->VisualizeClaim(spawnedRewards, bundle, {});
    OpacityTo(*emptyNote, 1, 0.3f).Delay(0.7f);
}

void IdlePopup::HandleOpenClaimPremium() {
    idleController->GoIdlePremium();
}

void IdlePopup::HandleBack() {
    idleController->Close();
}
