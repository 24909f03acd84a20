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

/// Turns what happens in the game into the triggers that the balance names. An event fires only the first trigger of
/// the balance that asks for it.
class TriggersModule {
public:
    using Callback = std::function<void(const std::string& triggerId, const std::optional<TriggerData>&)>;

    TriggersModule(const BalanceData&, const CurrencyModule&);
    /// Once the shop exists, with its `OnAnyPurchase`.
    void LateInit(Signal<>& onAnyPurchase);

    /// An id that is listed twice is heard twice.
    Handle SubscribeTriggers(Callback, const std::vector<std::string>& ids);
    /// Fires that very id, whatever the balance says of it.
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
    /// In the next frame. The first time, that hero becomes the selected one.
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
    std::vector<std::string> m_closedChars;  // locked when the game started, and without new parts since
    bool onceDone = false;
    RoutineOwner delays;
    Disposables disposables;
};
