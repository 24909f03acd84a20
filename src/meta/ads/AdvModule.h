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

/// The gate before every rewarded ad: how many a day, how long between two, by what chance and on what conditions.
/// Placements go by their names, `NameOf(AdvPlacement::revive)`.
class AdvModule : public Mortal {
public:
    AdvModule(EconomyData&, const EconomyBalanceData&, StatModule&, const ConditionChecker&, IAdService&,
              ApplicationLifecycle&);
    ~AdvModule();

    /// The flag that views follow. With `initiateUpdate` it is worked out anew first, and the chance drawn again.
    ReactiveProperty<bool>& CanShow(const std::string& placement, bool initiateUpdate = false);
    bool CalculateCanShow(const std::string& placement, bool initiateUpdate, bool ignoreAdAvailable) const;
    /// Whether it may be offered, though no ad might be loaded.
    bool CanShowIgnoreAdAvailable(const std::string& placement) const {
        return CalculateCanShow(placement, false, true);
    }
    /// Views left today; 0 while it may not be offered.
    int CanShowCountIgnoreAdAvailable(const std::string& placement) const;
    /// Until midnight when the day's views are used up.
    double MillisecondsToCooldown(const std::string& placement) const;

    /// The callback hears once whether the reward was earned; at once when the flag is down.
    void Show(const std::string& placement, std::function<void(bool)> callback);
    /// The player's state is another one now, with views of its own.
    void Reload();
    /// Counts a view. `Show` does that itself.
    void OnPlacementShowDone(const std::string& placement);

private:
    void FollowDays();
    bool CheckPassedMidnight();  ///< whether another day has begun since the last time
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
