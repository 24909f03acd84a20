#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "core/events/ReactiveProperty.h"
#include "engine/world/Ref.h"
#include "settings/balance/AdvPlacement.h"

struct AdPlaceBalanceData;
struct AdPlaceData;
class ApplicationLifecycle;
class ConditionChecker;
struct EconomyBalanceData;
struct EconomyData;
class IAdService;
class StatModule;

/// Decides whether a placement may show a rewarded ad: by the number of views a day, the time between two, chance and
/// conditions. Placements are given by name, `NameOf(AdvPlacement::revive)`.
class AdvModule : public Mortal {
public:
    AdvModule(EconomyData&, const EconomyBalanceData&, StatModule&, const ConditionChecker&, IAdService&,
              ApplicationLifecycle&);
    ~AdvModule();

    /// The flag for views to subscribe to. With `initiateUpdate` it is calculated anew first, including the chance.
    ReactiveProperty<bool>& CanShow(const std::string& placement, bool initiateUpdate = false);
    bool CalculateCanShow(const std::string& placement, bool initiateUpdate, bool ignoreAdAvailable) const;
    /// Whether the ad may be offered, even if none is loaded.
    bool CanShowIgnoreAdAvailable(const std::string& placement) const {
        return CalculateCanShow(placement, false, true);
    }
    /// Views left today; 0 while the ad may not be offered.
    int CanShowCountIgnoreAdAvailable(const std::string& placement) const;
    /// The time until the next view; when today's views are used up, until midnight.
    double MillisecondsToCooldown(const std::string& placement) const;

    /// The callback is called once, with whether the reward was earned; at once with false when CanShow() is false.
    void Show(const std::string& placement, std::function<void(bool)> callback);
    /// Recalculates the flags after the player's state was replaced.
    void Reload();
    /// Counts a view. `Show` calls this itself.
    void OnPlacementShowDone(const std::string& placement);

private:
    void FollowDays();
    bool CheckPassedMidnight();  ///< whether a new day has begun since the last call
    void RewardedVideoAvailableChanged(bool available);
    void RecalculatePlacementAvailable(const std::string& placement);

    bool HasPlacement(const std::string& placement) const { return GetAdPlaceData(placement); }
    std::string OrFallback(const std::string& placement) const;
    AdPlaceData* GetAdPlaceData(const std::string& placement) const;
    const AdPlaceBalanceData& GetAdPlaceBalanceData(const std::string& placement) const;
    bool GetNoCooldown(const AdPlaceBalanceData&) const;
    double GetCooldown(const AdPlaceBalanceData&, int showIndex) const;
    bool AvailableToday(const std::string& placement) const;
    bool PassesChance(const std::string& placement, bool drawAnew) const;

    EconomyData& m_economyData;
    const EconomyBalanceData& m_economyBalanceData;
    StatModule& m_statModule;
    const ConditionChecker& m_conditionChecker;
    IAdService& adService;
    std::map<std::string, ReactiveProperty<bool>> CanShowProperties;
    std::map<std::string, Disposables> ScheduledRecalculate;
    Disposables midnight, disposables;
};
