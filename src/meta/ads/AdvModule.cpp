/*
 * Keeps a flag for each ad placement that tells whether a rewarded ad can be shown. The flags are
 * calculated from saved views and times, the balance, chance, conditions and the ad service. This
 * is repeated on a new day, when a cooldown ends, when ads become available and after a view.
 * Show() relies on the flag, counts a successful view and then calls back. CanShow(), Show() and
 * the cooldown replace a name without saved data by the fallback placement. Times are in
 * milliseconds.
 */
#include "meta/ads/AdvModule.h"

#include <algorithm>

#include "core/device/ApplicationLifecycle.h"
#include "core/time/Scheduler.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/base/Guarded.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "meta/conditions/ConditionChecker.h"
#include "online/analytics/StatModule.h"
#include "online/kits/IAdService.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"

AdvModule::AdvModule(EconomyData& economyData, const EconomyBalanceData& economyBalanceData, StatModule& statModule,
                     const ConditionChecker& conditionChecker, IAdService& adService, ApplicationLifecycle& lifecycle)
    : m_economyData(economyData),
      m_economyBalanceData(economyBalanceData),
      m_statModule(statModule),
      m_conditionChecker(conditionChecker),
      adService(adService) {
    CheckPassedMidnight();
    // Creates the flag of each placement up front, so that PassesChance(), which uses at(), finds
    // it.
    for (auto& placement : TypeOf<AdvPlacement>().enumerators) CanShowProperties[std::string(placement.name)];
    disposables += lifecycle.Subscribe([this](bool paused) {
        if (!paused) FollowDays();
    });
    disposables +=
        adService.OnAdvAvailableChanged(AdType::Rewarded, [this](bool is) { RewardedVideoAvailableChanged(is); });
}
AdvModule::~AdvModule() = default;

/// On a new day, resets the counted views and updates the flags. Called at midnight and after pauses.
void AdvModule::FollowDays() {
    if (!CheckPassedMidnight()) return;
    for (auto& [placement, balance] : m_economyBalanceData.adPlaces) {
        RecalculatePlacementAvailable(NameOf(placement));
        // The subscribers are called even if the flag stays the same, because the waiting time has changed.
        CanShowProperties[NameOf(placement)].RaiseCallbacks();
    }
}

bool AdvModule::CheckPassedMidnight() {
    auto now = TimeUtils::Now();
    auto& day = m_economyData.lastSessionDay;
    bool isNewDay = TimeUtils::PassedMidnight(double(m_economyData.lastSessionTime), day);
    // A day of 0 is filled in even if no midnight has passed, and the views then stay counted.
    if (isNewDay || day == 0) day = TimeUtils::LocalDay(double(now));
    bool wasAhead = false;
    for (auto& [placement, saved] : m_economyData.adPlacesData) {
        // A time in the future was saved while the device's clock was ahead. The cooldown would last until then.
        wasAhead |= saved.lastShowTime > now;
        if (isNewDay) saved.showCounter = 0;
        // On a new day the cooldown starts over from now: if the first view has a cooldown of 60
        // seconds, the player waits that long from here. A time in the future is only cut back,
        // and the counter stays.
        if (isNewDay || saved.lastShowTime > now) saved.lastShowTime = now;
    }
    m_economyData.lastSessionTime = now;
    // The old timer goes first, so only one is pending. It is set anew on each call, even if the
    // result is false.
    midnight.Dispose();
    midnight += Scheduler::AfterRealtime(double(TimeUtils::NextMidnight(double(now)) - now), [this] { FollowDays(); });
    return isNewDay || wasAhead;
}

// ---- Data of a placement

AdPlaceData* AdvModule::GetAdPlaceData(const std::string& placement) const {
    for (auto& [key, saved] : m_economyData.adPlacesData)
        if (NameOf(key) == placement) return &saved;
    return nullptr;
}

const AdPlaceBalanceData& AdvModule::GetAdPlaceBalanceData(const std::string& placement) const {
    for (auto& [key, balance] : m_economyBalanceData.adPlaces)
        if (NameOf(key) == placement) return balance;
    static const AdPlaceBalanceData withoutViews;
    return withoutViews;
}

std::string AdvModule::OrFallback(const std::string& placement) const {
    return HasPlacement(placement) ? placement : NameOf(AdvPlacement::fallback);
}

// ---- Whether an ad may be shown

bool AdvModule::GetNoCooldown(const AdPlaceBalanceData& balance) const {
    return m_economyData.isPayingUser ? balance.payingAlwaysNoCooldown : balance.regularAlwaysNoCooldown;
}

double AdvModule::GetCooldown(const AdPlaceBalanceData& balance, int showIndex) const {
    // `showIndex` is the number of views counted so far, so each view of the day can have its own
    // cooldown. Without an entry there is none; 30 seconds give 30000.
    auto* settings = balance.settings.Find(showIndex);
    if (!settings || GetNoCooldown(balance)) return 0;
    return 1000 * (m_economyData.isPayingUser ? settings->cooldownPayingSeconds : settings->cooldownRegularSeconds);
}

bool AdvModule::AvailableToday(const std::string& placement) const {
    auto* saved = GetAdPlaceData(placement);
    auto& balance = GetAdPlaceBalanceData(placement);
    // With three settings, the counts 0, 1 and 2 allow a view and 3 ends the day, unless the
    // placement has no cooldown for this player.
    return saved && (saved->showCounter < int(balance.settings.size()) || GetNoCooldown(balance));
}

double AdvModule::MillisecondsToCooldown(const std::string& name) const {
    auto placement = OrFallback(name);
    auto now = TimeUtils::Now();
    if (!AvailableToday(placement)) {
        // After the player has travelled west, the local date can be before that of the last session. The views of
        // these days are used up already, so the player must also wait for their end.
        int usedUp =
            std::clamp(m_economyData.lastSessionDay - TimeUtils::LocalDay(double(now)), 0, TimeUtils::daysBetweenZones);
        // At 20:00, with the day of the last session one ahead of the local date, this gives 4
        // hours plus 24, so 28 hours.
        return double(TimeUtils::NextMidnight(double(now)) - now) + usedUp * 24 * 3'600'000.;
    }
    auto& saved = *GetAdPlaceData(placement);
    double cooldown = GetCooldown(GetAdPlaceBalanceData(placement), saved.showCounter);
    // A cooldown of 60000 with the last view 45000 ago leaves 15000; one that is over gives 0.
    return std::max(0.0, cooldown - (double(now) - double(saved.lastShowTime)));
}

/// Whether the random chance of the placement allows the ad. Without `drawAnew`, no random number is drawn, and the
/// last result of CanShow() counts.
bool AdvModule::PassesChance(const std::string& placement, bool drawAnew) const {
    double chance = GetAdPlaceBalanceData(placement).canShowChance;
    // A chance of 0 means that no chance is applied, not that the ad is never shown.
    if (chance == 0) return true;
    return drawAnew ? chance > Engine::Random().Part() : CanShowProperties.at(placement).Value();
}

bool AdvModule::CalculateCanShow(const std::string& placement, bool initiateUpdate, bool ignoreAdAvailable) const {
    if (!HasPlacement(placement)) return false;
    auto holds = [this](const std::string& id) { return m_conditionChecker.CheckCommon(id).IsSatisfied; };
    // The chance comes first, so with `initiateUpdate` its number is drawn even if a later test
    // fails. If the placement has no conditions, all_of() is true.
    return PassesChance(placement, initiateUpdate) && AvailableToday(placement) &&
           MillisecondsToCooldown(placement) <= 0 && (ignoreAdAvailable || adService.CanShow(AdType::Rewarded)) &&
           std::ranges::all_of(GetAdPlaceBalanceData(placement).conditions, holds);
}

int AdvModule::CanShowCountIgnoreAdAvailable(const std::string& placement) const {
    if (!CanShowIgnoreAdAvailable(placement)) return 0;
    // With five settings and two counted views, three are left. The test above also makes sure
    // that the saved data exists.
    return int(GetAdPlaceBalanceData(placement).settings.size()) - GetAdPlaceData(placement)->showCounter;
}

// ---- The flags that tell whether an ad can be shown

ReactiveProperty<bool>& AdvModule::CanShow(const std::string& name, bool initiateUpdate) {
    auto placement = OrFallback(name);
    auto flag = CanShowProperties.find(placement);
    if (flag == CanShowProperties.end()) {
        Log::Warning("Placement not exist : " + placement);
        return m_notAllowedStub;
    }
    // The fallback's flag is returned as it stands, without drawing its chance again.
    if (initiateUpdate && placement != NameOf(AdvPlacement::fallback))
        flag->second.SetValue(CalculateCanShow(placement, true, false));
    return flag->second;
}

void AdvModule::Reload() {
    CheckPassedMidnight();  // the other device may have saved the state on an earlier day, with that day's views
    // Comes second, because the flags depend on counters and times that the day check may reset.
    RecalculatePlacementsAvailable();
}

void AdvModule::RewardedVideoAvailableChanged(bool available) {
    if (available)
        RecalculatePlacementsAvailable();
    else
        for (auto& [placement, flag] : CanShowProperties) flag.SetValue(false);
}

void AdvModule::RecalculatePlacementsAvailable() {
    for (auto& [placement, balance] : m_economyBalanceData.adPlaces) RecalculatePlacementAvailable(NameOf(placement));
}

void AdvModule::RecalculatePlacementAvailable(const std::string& placement) {
    auto& timer = ScheduledRecalculate[placement];
    timer.Dispose();
    double wait = MillisecondsToCooldown(placement);
    // No timer is needed once today's views are used up, since FollowDays() recalculates at
    // midnight.
    if (wait > 0 && AvailableToday(placement))
        timer += Scheduler::AfterRealtime(wait, [this, placement] { RecalculatePlacementAvailable(placement); });
    CanShowProperties[placement].SetValue(CalculateCanShow(placement, true, false));
}

// ---- Showing an ad

void AdvModule::Show(const std::string& name, std::function<void(bool)> callback) {
    auto placement = OrFallback(name);
    // Takes the flag as it is, so the chance isn't drawn again between offering the ad and showing
    // it.
    if (!CanShow(placement).Value()) {
        if (callback) callback(false);
        return;
    }
    if (auto* sounds = SoundsManager::Find()) sounds->Gameplay.TempMuteVolume();
    adService.Show(AdType::Rewarded, [this, alive = Ref<AdvModule>(this), placement, callback](bool success) {
        if (alive) {
            // Counted before the callback, which then finds the flag already recalculated.
            if (success) OnPlacementShowDone(placement);
            Guarded("the reward of the ad " + placement, [&] {
                if (callback) callback(success);
            });
            m_statModule.ReportAdView(success, placement);
        }
        // Outside of the test for `alive`, so the volume comes back even if the module is gone by
        // then.
        if (auto* sounds = SoundsManager::Find()) sounds->Gameplay.RestoreVolume();
    });
}

void AdvModule::OnPlacementShowDone(const std::string& name) {
    auto placement = OrFallback(name);
    auto* saved = GetAdPlaceData(placement);
    // Views without a cooldown aren't counted, so they don't use up the day.
    if (saved && !GetNoCooldown(GetAdPlaceBalanceData(placement)))
        *saved = {WrappingSum(saved->showCounter, 1), TimeUtils::Now()};
    RecalculatePlacementAvailable(placement);
}
