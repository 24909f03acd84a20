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

/// Decides whether a placement can show a rewarded ad. That depends on the number of views per day, the time since the
/// last view, chance and conditions. A placement is passed by its name, for example `NameOf(AdvPlacement::revive)`.
class AdvModule : public Destroyable {
public:
    AdvModule(EconomyData&, const EconomyBalanceData&, StatModule&, const ConditionChecker&, IAdService&,
              ApplicationLifecycle&);
    ~AdvModule();

    /// Whether an ad can be shown now; screens subscribe to this flag. With `initiateUpdate`, it is first calculated
    /// again, which also draws a new random number for the placement's chance.
    ReactiveProperty<bool>& CanShow(const std::string& placement, bool initiateUpdate = false);
    ReactiveProperty<bool>& CanShowInternal(const std::string& placement, bool initiateUpdate) {
        return CanShow(placement, initiateUpdate);
    }
    bool CalculateCanShow(const std::string& placement, bool initiateUpdate, bool ignoreAdAvailable) const;
    /// Whether the ad can be offered, even if none is loaded yet.
    bool CanShowIgnoreAdAvailable(const std::string& placement) const {
        return CalculateCanShow(placement, false, true);
    }
    /// How many more ads the player can watch today. 0 while the ad can't be offered.
    int CanShowCountIgnoreAdAvailable(const std::string& placement) const;
    /// The time until the next ad can be watched. If today's views are used up, the time until midnight.
    double MillisecondsToCooldown(const std::string& placement) const;

    /// `callback` is called once, with true if the player has earned the reward. If CanShow() is false, it
    /// is called at once, with false.
    void Show(const std::string& placement, std::function<void(bool)> callback);
    /// Recalculates all flags. Called after the player's state was replaced.
    void Reload();
    /// Counts a view of an ad. Show() does that itself.
    void OnPlacementShowDone(const std::string& placement);

private:
    void FollowDays();
    bool CheckPassedMidnight();  ///< returns true on a new day, or if the clock was ahead before
    void RewardedVideoAvailableChanged(bool available);
    void RecalculatePlacementsAvailable();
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
    ReactiveProperty<bool> m_notAllowedStub;  // always false; for a placement that only a newer version of the game has
    std::map<std::string, Disposables> ScheduledRecalculate;
    Disposables midnight, disposables;
};
