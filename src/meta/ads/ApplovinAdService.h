#pragma once

#include <memory>
#include <string>

#include "engine/world/Component.h"
#include "online/kits/IAdService.h"

class IAds;

/// Always keeps one rewarded ad loaded. Calls one callback per view, whatever events the ad service sends.
class ApplovinAdService : public Component, public IAdService {
public:
    void Init(std::shared_ptr<IAds> kit, const std::string& key, std::string rewardedAdUnitId);

    bool CanShow(AdType adType) const override { return adType == AdType::Rewarded && RewardedReady(); }
    void Show(AdType, std::function<void(bool)> callback) override;
    Handle OnAdvAvailableChanged(AdType, std::function<void(bool)> callback) override;

private:
    void InitializeRewardedAds();
    void LoadRewardedAd();
    Routine LoadLater(double seconds);
    void OnRewardedAdLoadedEvent();
    void OnRewardedAdFailedEvent();
    void OnRewardedAdDismissedEvent();
    void OnRewardedAdReceivedRewardEvent();
    bool RewardedReady() const;
    void UpdateCanShow() { m_rewardedCanShow.SetValue(RewardedReady()); }
    void ExecuteCallback(bool adDone);

    std::shared_ptr<IAds> kit;
    std::string unit;
    std::function<void(bool)> m_onShow;
    ReactiveProperty<bool> m_rewardedCanShow;
    int retryAttempt = 0;

public:
    FIELDS(ApplovinAdService)
};
