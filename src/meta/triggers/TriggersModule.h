#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/flow/Routine.h"
#include "state/records/TutorialsData.h"

struct BalanceData;
class CurrencyModule;
struct EconomyBalanceData;
struct TriggerBalanceData;

/// Fires triggers of the balance when events happen in the game. Each event fires only the first
/// trigger that is defined for it.
class TriggersModule {
public:
    using Callback = std::function<void(const std::string& triggerId, const std::optional<TriggerData>&)>;

    TriggersModule(const BalanceData&, const CurrencyModule&);
    /// Called after the shop was created, with its signal `OnAnyPurchase`.
    void LateInit(Signal<>& onAnyPurchase);

    /// If `ids` contains an id several times, the callback is called as many times.
    Handle SubscribeTriggers(Callback, const std::vector<std::string>& ids);
    /// Fires the trigger with this id, even if the balance doesn't contain it.
    void ReportExternalTrigger(const std::string& triggerId) { Fire(triggerId, {}); }

    void ReportHeroUpgrade();
    void ReportGearUpgrade();
    void ReportGearFuse();
    void ReportDungeonOpened();
    void ReportAbilityPickedUp();
    void ReportMainMenuLoaded();
    void ReportNotEnoughEnergy();
    void OnMainMenuFree();
    void TriggerOnAnyShopPurchase();
    /// Fires the trigger in the next frame. When that happens for the first time, also selects the hero.
    void ReportCanFirsUpgrade(TriggerData);

private:
    void SubscribePieces();
    void Subscribe();
    void OnMainMenuLoaded();
    void OnLevelEnd();
    Routine OnAnyShopPurchase();
    void ReportHeroPurchased(const std::string& heroName);
    void CheckCanFirstUpgrade();
    Routine FireCanFirstUpgrade(TriggerData);

    template <class Asks>
    const std::pair<const std::string, TriggerBalanceData>* First(Asks) const;
    template <class Asks>
    void FireFirst(Asks);
    void Fire(const std::string& triggerId, const std::optional<TriggerData>&);

    std::map<std::string, Signal<const std::string&, const std::optional<TriggerData>&>> m_subscribers;
    const EconomyBalanceData& economy;
    const CurrencyModule& currencyModule;
    // Heroes that were locked when the game started, and for whom no parts were found since.
    std::vector<std::string> m_closedChars;
    bool onceDone = false;
    RoutineOwner delays;
    Disposables disposables;
};
