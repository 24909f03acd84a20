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

/// Fires the balance's triggers for events of the game. For each event, only the first trigger that names it is fired.
class TriggersModule {
public:
    using Callback = std::function<void(const std::string& triggerId, const std::optional<TriggerData>&)>;

    TriggersModule(const BalanceData&, const CurrencyModule&);
    /// Called when the shop exists, with its `OnAnyPurchase`.
    void LateInit(Signal<>& onAnyPurchase);

    /// The callback is called once for each time that an id is listed.
    Handle SubscribeTriggers(Callback, const std::vector<std::string>& ids);
    /// Fires exactly that id, even if the balance doesn't have it.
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
    /// Fires in the next frame. The first time, it also selects that hero.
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
    std::vector<std::string> m_closedChars;  // heroes that were locked at the start and have got no parts since
    bool onceDone = false;
    RoutineOwner delays;
    Disposables disposables;
};
