/*
 * Passes rewarded ads from the ad kit to the game. An ad is loaded ahead, and again after one was
 * closed or failed to load or display, while a flag tells subscribers whether one is available.
 * Show() keeps a single callback, which is answered once, with true only for a reward.
 */
#include "meta/ads/ApplovinAdService.h"

#include <cmath>

#include "engine/services/Services.h"

void ApplovinAdService::Init(std::shared_ptr<IAds> ads, const std::string& key, std::string rewardedAdUnitId) {
    kit = std::move(ads);
    unit = std::move(rewardedAdUnitId);
    // Subscribed before Initialize(), so the event is heard even if it is raised during that call.
    disposables += kit->initialized.Subscribe([this] { InitializeRewardedAds(); });
    kit->Initialize(key);
}

void ApplovinAdService::InitializeRewardedAds() {
    disposables += kit->loaded.Subscribe([this] { OnRewardedAdLoadedEvent(); });
    disposables += kit->loadFailed.Subscribe([this] { OnRewardedAdFailedEvent(); });
    // The game is muted until the callback of Show() is called, so that must happen even if the ad can't be displayed.
    disposables += kit->displayFailed.Subscribe([this] { OnRewardedAdDismissedEvent(); });
    disposables += kit->hidden.Subscribe([this] { OnRewardedAdDismissedEvent(); });
    disposables += kit->rewarded.Subscribe([this] { OnRewardedAdReceivedRewardEvent(); });
    LoadRewardedAd();
}

bool ApplovinAdService::RewardedReady() const {
    return kit && kit->IsReady(unit);
}

Handle ApplovinAdService::OnAdvAvailableChanged(AdType adType, std::function<void(bool)> callback) {
    if (adType == AdType::Rewarded) return m_rewardedCanShow.Subscribe(std::move(callback), true);
    return ReactiveProperty(false).Subscribe(std::move(callback), true);
}

// ---- Loading ads

void ApplovinAdService::LoadRewardedAd() {
    kit->Load(unit);
    UpdateCanShow();
}

Routine ApplovinAdService::LoadLater(double seconds) {
    co_await Seconds(seconds);
    LoadRewardedAd();
}

void ApplovinAdService::OnRewardedAdLoadedEvent() {
    retryAttempt = 0;
    UpdateCanShow();
}

void ApplovinAdService::OnRewardedAdFailedEvent() {
    // Waits 2 seconds after the first failure, then 4, then 8; a loaded ad starts the series over.
    Run(LoadLater(std::pow(2, ++retryAttempt)));
    UpdateCanShow();
}

// ---- Showing ads

void ApplovinAdService::Show(AdType adType, std::function<void(bool)> callback) {
    if (!CanShow(adType)) {
        if (callback) callback(false);
        return;
    }
    // A callback that is still waiting gets false, so it isn't left without an answer.
    if (auto replaced = std::exchange(m_onShow, std::move(callback))) replaced(false);
    if (RewardedReady())
        kit->Show(unit);
    else
        ExecuteCallback(false);
}

void ApplovinAdService::OnRewardedAdDismissedEvent() {
    LoadRewardedAd();
    // If a reward came first, the callback is used up already and this false reaches no one.
    ExecuteCallback(false);
}

void ApplovinAdService::OnRewardedAdReceivedRewardEvent() {
    ExecuteCallback(true);
    UpdateCanShow();
}

void ApplovinAdService::ExecuteCallback(bool adDone) {
    // Emptied before the call, so the answer can itself start the next Show().
    if (auto answer = std::exchange(m_onShow, {})) answer(adDone);
}
