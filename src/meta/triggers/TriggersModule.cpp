/*
 * Turns events of the game into triggers of the balance. An event picks the first trigger that
 * asks for it, and Fire() passes its id to the callbacks subscribed to that id. Most events go
 * straight from a report method to FireFirst(). The first upgrade of a hero takes a longer path:
 * CheckCanFirstUpgrade() tests levels, currency and parts, and a routine then fires one frame
 * later.
 */
#include "meta/triggers/TriggersModule.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/flow/SkipFrames.h"
#include "meta/triggers/TriggerDataProvider.h"
#include "settings/balance/BalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "ui/screens/menu/PopupQueue.h"

using Trigger = TriggerBalanceData;

/// The first trigger that belongs to an event. `asks` is either the member of TriggerBalanceData that must be set for
/// this event, or a function that gets the trigger.
template <class Asks>
const std::pair<const std::string, Trigger>* TriggersModule::First(Asks asks) const {
    // "First" means first in the iteration order of `economy.triggers`. The returned pointer leads
    // into the balance itself, so nothing is copied.
    for (auto& entry : economy.triggers)
        if (std::invoke(asks, entry.second)) return &entry;
    return nullptr;
}

template <class Asks>
void TriggersModule::FireFirst(Asks asks) {
    // The `{}` becomes an empty optional, so subscribers of these triggers get an id but no data.
    if (auto* trigger = First(asks)) Fire(trigger->first, {});
}

// Uses find() rather than [], so that firing an id without subscribers does nothing and adds no
// entry to the map.
void TriggersModule::Fire(const std::string& triggerId, const std::optional<TriggerData>& data) {
    if (auto found = m_subscribers.find(triggerId); found != m_subscribers.end()) found->second.Raise(triggerId, data);
}

// Bundles one subscription per id into a single handle, whose Dispose() ends them all. Here [] is
// wanted: it creates the signal for an id that nobody has subscribed to before.
Handle TriggersModule::SubscribeTriggers(Callback callback, const std::vector<std::string>& ids) {
    struct Subscriptions : IDisposable {
        std::vector<Handle> all;
        void Dispose() override {
            for (auto& one : all) one->Dispose();
        }
    };
    auto subscriptions = std::make_shared<Subscriptions>();
    for (auto& id : ids) subscriptions->all.push_back(m_subscribers[id].Subscribe(callback));
    return subscriptions;
}

// ---- Events of the game

TriggersModule::TriggersModule(const BalanceData& balanceData, const CurrencyModule& currencyModule)
    : economy(balanceData.economyBalanceData), currencyModule(currencyModule) {
    SubscribePieces();
    Subscribe();
}

void TriggersModule::SubscribePieces() {
    for (auto& hero : Runtime::GameSettings().characters()) {
        auto& parts = Runtime::ResourceSettings().MagicParts(hero);
        // Remembers who is locked before any update arrives. ReportHeroPurchased() relies on this
        // list to tell a new hero from more parts for an old one.
        if (!Runtime::PlayerSettings().GetCharacterProgression(hero).isOpen()) m_closedChars.push_back(hero);
        // Runs at every update of the parts, so both calls must cope with repetition. `hero` is
        // captured by value because the callback outlives the loop.
        disposables += parts.OnUpdate.Subscribe([this, hero, &parts] {
            if (parts.Value() > 0) ReportHeroPurchased(hero);
            CheckCanFirstUpgrade();
        });
    }
}

void TriggersModule::Subscribe() {
    auto& events = Runtime::EventService();
    disposables += events.Battle.LevelFailed.Subscribe([this](auto&) { OnLevelEnd(); });
    disposables += events.Battle.LevelSuccess.Subscribe([this](auto&) { OnLevelEnd(); });
    disposables += events.Meta.MainMenuLoaded.Subscribe([this] { OnMainMenuLoaded(); });
    disposables += PopupQueue::OnEnd.Subscribe([this] { OnMainMenuFree(); });
    disposables += events.Meta.AfterResourcesReward.Subscribe([this] { FireFirst(&Trigger::afterResourcesReward); });
    disposables += events.Battle.AbilityPickedUp.Subscribe([this](auto&) { ReportAbilityPickedUp(); });
}

void TriggersModule::LateInit(Signal<>& onAnyPurchase) {
    disposables += onAnyPurchase.Subscribe([this] { delays.Run(OnAnyShopPurchase()); });
}

void TriggersModule::OnMainMenuLoaded() {
    ReportMainMenuLoaded();
    CheckCanFirstUpgrade();
}

// Runs after a defeat as well as a victory. Energy equal to the price is still enough: at a price
// of 5, the trigger fires with 4 but not with 5.
void TriggersModule::OnLevelEnd() {
    if (Runtime::ResourceSettings().energy->Value() < float(Runtime::GameSettings().data.energyCampaignPlayPrice))
        ReportNotEnoughEnergy();
}

// Both checks see the state ten frames after the purchase, not the state at the moment of the
// signal.
Routine TriggersModule::OnAnyShopPurchase() {
    co_await SkipFrames(10);
    CheckCanFirstUpgrade();
    TriggerOnAnyShopPurchase();
}

// ---- Reports from other modules

void TriggersModule::ReportHeroUpgrade() {
    FireFirst(&Trigger::heroUpgrade);
}
void TriggersModule::ReportGearUpgrade() {
    FireFirst(&Trigger::gearUpgrade);
}
void TriggersModule::ReportGearFuse() {
    FireFirst(&Trigger::gearFuse);
}
void TriggersModule::ReportDungeonOpened() {
    FireFirst(&Trigger::dungeonOpened);
}

void TriggersModule::ReportAbilityPickedUp() {
    FireFirst(&Trigger::abilityPickedUp);
}

void TriggersModule::ReportMainMenuLoaded() {
    FireFirst(&Trigger::mainMenuLoaded);
}

void TriggersModule::ReportNotEnoughEnergy() {
    FireFirst(&Trigger::notEnoughEnergy);
}

void TriggersModule::OnMainMenuFree() {
    FireFirst(&Trigger::mainMenuFree);
}

void TriggersModule::TriggerOnAnyShopPurchase() {
    FireFirst(&Trigger::anyPurchase);
}

void TriggersModule::ReportHeroPurchased(const std::string& heroName) {
    // Erasing doubles as the test: the name is found only once, so later parts for the same hero
    // end here, as do parts for heroes who were open from the start.
    if (std::erase(m_closedChars, heroName) == 0) return;
    // This member holds a hero's name instead of a flag, so the trigger must match this very hero.
    FireFirst([&](const Trigger& trigger) { return trigger.heroPurchased == heroName; });
}

// ---- The first upgrade of a hero

void TriggersModule::CheckCanFirstUpgrade() {
    auto* trigger = First(&Trigger::canFirstHeroUpgrade);
    if (!trigger) return;
    auto data = TriggerDataProvider::Check(trigger->second);
    if (!data || data->heroName.empty()) return;
    PlayerSettingsSync hero(data->heroName);
    if (currencyModule.CanSpend(CurrencyType::Soft, hero.ExpToNextLevel()) &&
        Runtime::ResourceSettings().MagicParts(data->heroName).Value() >= float(hero.MagicPartsToNextLevel()))
        ReportCanFirsUpgrade(*data);
}

void TriggersModule::ReportCanFirsUpgrade(TriggerData data) {
    delays.Run(FireCanFirstUpgrade(std::move(data)));
}

// Takes the data by value, because a coroutine keeps its own copy across the wait, while a
// reference could dangle by the next frame.
Routine TriggersModule::FireCanFirstUpgrade(TriggerData data) {
    co_await NextFrame();
    auto* trigger = First(&Trigger::canFirstHeroUpgrade);
    if (!trigger) co_return;
    // The exchange sets the flag and returns its old value, so only the first run selects the
    // hero. It happens before Fire(), so that subscribers already find the hero selected.
    if (!std::exchange(onceDone, true)) Runtime::PlayerSettings().SetCharacter(data.heroName);
    Fire(trigger->first, data);
}
