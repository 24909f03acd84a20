/*
 * Shows whether each kind of ad is available, plays one on request and sends a test event.
 * `OnCreate` subscribes to both kinds, and from then on the ad service drives the markers and
 * buttons.
 */
#include "debug/TestAdsStats.h"

#include "engine/world/Object.h"
#include "online/analytics/IStatService.h"
#include "online/kits/AdsStats.h"

void TestAdsStats::OnCreate() {
    Follow(AdType::Rewarded, showRewarded, rewardedAvailable, rewardedNotAvailable);
    Follow(AdType::Interstitial, showInterstitial, interstitialAvailable, interstitialNotAvailable);
}

void TestAdsStats::Follow(AdType type, Ref<Button> show, Ref<Object> available, Ref<Object> notAvailable) {
    disposables += AdsStats::Ad().OnAdvAvailableChanged(type, [=](bool is) {
        available->SetActive(is);
        notAvailable->SetActive(!is);
        show->interactable = is;
    });
}

void TestAdsStats::ShowRewarded() {
    // The callback holds its own copy of `reward`, so it doesn't reach back into this component
    // when the ad ends.
    AdsStats::Ad().Show(AdType::Rewarded, [reward = reward](bool success) {
        if (success && reward) reward->SetActive(true);
    });
}

void TestAdsStats::ShowInterstitial() {
    AdsStats::Ad().Show(AdType::Interstitial, {});
}

void TestAdsStats::GetRewardBack() {
    reward->SetActive(false);
}

void TestAdsStats::SendTestEvent() {
    AdsStats::Stat().ReportAll("TestEvent", {{"testKey", "testValue"}});
}
