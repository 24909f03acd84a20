#include "ui/screens/settings/RateUsPopup.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/device/AndroidInternalReview.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/system/Device.h"
#include "online/analytics/StatModule.h"
#include "settings/balance/BalanceData.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/settings/AddressOf.h"
#include "ui/widgets/WidgetMoves.h"

bool RateUsPopup::CanShow(PlayerState& playerState, const EconomyBalanceData& economy, int lastTryLevel, bool win) {
    auto& saved = playerState.rateUsData;
    auto& rule = economy.rateUs;
    if (saved.rateDone) return false;
    saved.successRowCounter = win ? WrappingSum(saved.successRowCounter, 1) : 0;
    bool wasJustAsked = saved.lastRateUsOnLevel != 0 &&
                        WrappingDifference(lastTryLevel, saved.lastRateUsOnLevel) < rule.levelsDelayBetweenRateAsk;
    if (lastTryLevel < rule.canShowAfterLevel || wasJustAsked || saved.successRowCounter < rule.winCountInRowToCanShow)
        return false;
    saved.lastRateUsOnLevel = lastTryLevel;
    return true;
}

// ---- opening

void RateUsPopup::Open() {
    AnimateOpen();
    OnOpen();
}

void RateUsPopup::OnOpen() {
    m_playerState->rateUsData.lastRateUsOnLevel = Runtime::PlayerState().miscData.maxSection;
    CountUp(m_playerState->rateUsData.showCounter);
}

void RateUsPopup::AnimateOpen() {
    for (auto& star : {m_leftStar, m_middleStar, m_rightStar}) star->SetLocalScale(glm::vec3(0));
    Sequence opening(*this);
    opening.Append(OpacityTo(*m_canvasGroup, 1, 0.3f))
        .Append(OpacityTo(*m_background, 1, 0.2f))
        .Append(ScaleTo(*m_buttonRate, 1.05f, 0.1f).Ease(Ease::InCirc))
        .Append(ScaleTo(*m_buttonRate, 1, 0.1f).Ease(Ease::OutCirc));
    float stars = opening.Length();
    opening.Insert(stars, ScaleTo(*m_leftStar, 1, 0.3f))
        .Insert(stars + 0.1f, ScaleTo(*m_rightStar, 1, 0.1f))
        .Insert(stars + 0.15f, ScaleTo(*m_middleStar, 1.1f, 0.15f).Ease(Ease::InBounce))
        .Insert(stars + 0.3f, ScaleTo(*m_middleStar, 1, 0.1f).Ease(Ease::OutBounce));
    opening.CallAt(opening.Length() * 0.7f, [this] { FireParticle(); });
    m_activeSequence.Kill();
    m_activeSequence = opening;
}

void RateUsPopup::FireParticle() {
    for (auto& particles : m_particles) particles->Play();
}

// ---- the player's answer

void RateUsPopup::HandleRate() {
    Answer(true);
}

void RateUsPopup::HandleLater() {
    Answer(false);
}

void RateUsPopup::Answer(bool isRated) {
    if (Owner().Find<Popup>()->IsClosing()) return;
    if (isRated) {
        m_playerState->rateUsData.rateDone = true;
        Engine::Device().OpenAddress(AddressOf(&ExternalServices::storePage));
    }
    Close();
    GameServices::Instance().statModule->ReportRateUs(m_playerState->rateUsData.showCounter, isRated);
}

void RateUsPopup::Close() {
    Owner().Find<Popup>()->CloseAfter(AnimateClose());
}

Tween RateUsPopup::AnimateClose() {
    m_activeSequence.Kill();
    return m_activeSequence = OpacityTo(*m_canvasGroup, 0, 0.3f);
}

/// Lets the device's store ask for a review, if it can; otherwise opens the popup.
void GameSceneManager::OpenRateUSPopup(PlayerState& playerState, const EconomyBalanceData& economyBalanceData) {
    auto show = [&playerState, &economyBalanceData](bool wasReviewed) {
        if (wasReviewed) return;
        OpenPopup<RateUsPopup>("RateUS", [&](RateUsPopup& popup) {
            popup.Init(playerState, economyBalanceData);
            popup.Open();
        });
    };
    if (ABProviderModule::GetAndroidInternalReviewEnabled())
        AndroidInternalReview::RequestReviewAndroid(show);
    else
        show(false);
}
