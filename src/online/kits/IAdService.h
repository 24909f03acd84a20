#pragma once

#include <functional>

#include "core/events/ReactiveProperty.h"

enum class AdType { Interstitial, Rewarded };

class IAdService {
public:
    virtual ~IAdService() = default;
    virtual bool CanShow(AdType) const = 0;  ///< an ad is loaded
    /// Calls back once: whether the player has earned the reward.
    virtual void Show(AdType, std::function<void(bool)> callback) = 0;
    /// Calls back at once, and then at each change, with whether an ad is loaded.
    virtual Handle OnAdvAvailableChanged(AdType, std::function<void(bool)> callback) = 0;
};

/// For development: always has an ad, which ends as soon as it begins.
class DummyAdService : public IAdService {
public:
    bool CanShow(AdType) const override { return true; }
    void Show(AdType, std::function<void(bool)> callback) override {
        if (callback) callback(true);
    }
    Handle OnAdvAvailableChanged(AdType, std::function<void(bool)> callback) override {
        return m_canShows.Subscribe(std::move(callback), true);
    }

private:
    ReactiveProperty<bool> m_canShows{true};
};
