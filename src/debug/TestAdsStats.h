/*
 * Ties the buttons of a test screen to the ad service and the analytics.
 */
#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/world/Component.h"
#include "online/kits/IAdService.h"

/// A screen for testing ads and analytics by hand.
class TestAdsStats : public Component {
public:
    void OnCreate() override;
    void ShowRewarded();
    void ShowInterstitial();
    // Hides the reward again, so that the next successful ad can be seen to show it.
    void GetRewardBack();
    void SendTestEvent();

private:
    void Follow(AdType, Ref<Button> show, Ref<Object> available, Ref<Object> notAvailable);

    // Each kind of ad has a button, which works only while an ad is available, and two markers, of
    // which `Follow` shows one at a time.
    Ref<Button> showRewarded, showInterstitial;
    Ref<Object> reward, rewardedAvailable, rewardedNotAvailable, interstitialAvailable, interstitialNotAvailable;

public:
    FIELDS(TestAdsStats, showRewarded, showInterstitial, reward, rewardedAvailable, rewardedNotAvailable,
           interstitialAvailable, interstitialNotAvailable)
    CALLS(ShowRewarded, ShowInterstitial, GetRewardBack, SendTestEvent)
};
