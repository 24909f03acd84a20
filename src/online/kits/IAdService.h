#pragma once

#include <functional>

#include "core/events/ReactiveProperty.h"

enum class AdType { Interstitial, Rewarded };

class IAdService {
public:
    virtual ~IAdService() = default;
    virtual bool CanShow(AdType) const = 0;  ///< whether an ad is loaded
    /// `callback` is called once, with true if the player has earned the reward.
    virtual void Show(AdType, std::function<void(bool)> callback) = 0;
    /// `callback` is called at once, and again after each change. It gets true while an ad is loaded.
    virtual Handle OnAdvAvailableChanged(AdType, std::function<void(bool)> callback) = 0;
};

/// For development. There is always an ad, which ends at once.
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
