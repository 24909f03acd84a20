/*
 * Builds the shop's items from the balance and keeps them up to date. The constructor first
 * collects the usable records, then creates the items, and then subscribes to whatever can change
 * them. Triggers, won levels, time updates, a replaced player state and timers lead to
 * UpdateShop(). It cleans the saved offers, updates the items, counts the free ones and plans the
 * next timers, in this order. Listeners of `OnShopRebuild` are told only if the set of existing
 * items has changed.
 */
#include "meta/shop/ShopModule.h"

#include <algorithm>

#include "core/Constants.h"
#include "core/Runtime.h"
#include "core/device/ApplicationLifecycle.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "meta/ads/AdvModule.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/items/ShopItemCheck.h"
#include "meta/triggers/TriggersModule.h"
#include "online/analytics/StatModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "online/time/TrustedTimeService.h"
#include "settings/flags/ABProviderModule.h"

/// Logs errors while one item is handled, so that they don't affect the rest of the shop.
static void ForItem(const std::string& id, const std::function<void()>& work) try { work(); } catch (...) {
    Log::Caught("the shop's item \"" + id + "\"");
}

// ---- Construction

ShopModule::ShopModule(ShopContext given, TriggersModule& triggers, StatModule& statModule,
                       ApplicationLifecycle& lifecycle, TrustedTimeService& trustedTimeService)
    : ShopOffers(std::move(given)), m_statModule(statModule), m_trustedTimeService(trustedTimeService) {
    // If the check of a record throws, the record isn't added and the loop goes on. `records`
    // keeps pointers into `economy.shopItems`, so those entries must stay in place while the shop
    // exists.
    for (auto& entry : context.economy.shopItems)
        ForItem(entry.second.id, [&] {
            CheckShopItem(context, entry.second);
            context.records.push_back(&entry.second);
        });
    context.conditionChecker.shop = {&context, nullptr};
    UpdateNotExistList();
    InitIAP();
    // Has to run before the subscriptions, since several of them go through `m_allShopItems`.
    BuildCatalogue();
    SubscribeAdvModule();
    SubscribeFreeItemsCounter();
    SubscribeTriggers(triggers);
    SubscribeGameEvents();
    SubscribeShopOpened(triggers, lifecycle);
    SubscribeRelocalize();
    SubscribeSync();
    ScheduleUpdate();
    context.conditionChecker.shop.freeItemsCount = &FreeAvailableItemsCount;
    GrantLostPurchases();
}

ShopModule::~ShopModule() {
    // The checker holds pointers to this module's context and free item count, which are about to
    // be destroyed.
    context.conditionChecker.shop = {};
}

void ShopModule::BuildCatalogue() {
    // A record whose item can't be created stays in `context.records`, so FindRecord() can succeed
    // for an id for which FindItem() returns nullptr.
    for (auto* record : context.records)
        ForItem(record->id, [&] { m_allShopItems.push_back(std::make_shared<ShopItemModelBase>(context, *record)); });
}

ShopItem ShopModule::FindItem(const std::string& id) const {
    auto found = std::ranges::find(m_allShopItems, id, &ShopItemModelBase::id);
    return found == m_allShopItems.end() ? nullptr : *found;
}

// ---- Events that change the shop

void ShopModule::SubscribeAdvModule() {
    // An ad placement belongs to the item whose id equals its name. Placements without such an
    // item are skipped.
    for (auto& placement : TypeOf<AdvPlacement>().enumerators)
        if (auto item = FindItem(placement.name))
            subscriptions += context.advModule.CanShow(item->id, true)
                                 .Subscribe([item](bool) { item->UpdateModelOnCurrentData(); }, true);
}

void ShopModule::SubscribeFreeItemsCounter() {
    for (auto& item : m_allShopItems)
        for (auto* flag : {&item->AvailableModel.exist, &item->AvailableModel.purchased, &item->AvailableModel.canBuy})
            subscriptions += flag->Subscribe([this](bool) { RecalculateFreeItemsCount(); });
}

void ShopModule::SubscribeTriggers(TriggersModule& triggers) {
    std::vector<std::string> ids;
    for (auto* record : context.records) std::ranges::copy(record->availability.triggers, std::back_inserter(ids));
    subscriptions += triggers.SubscribeTriggers([this](auto& id, auto&) { OnTrigger(id); }, ids);
}

void ShopModule::OnTrigger(const std::string& triggerId) {
    constexpr std::size_t kept = 200;
    auto& triggered = context.Saved().triggeredSpecialOffers;
    for (auto* record : context.records)
        if (std::ranges::count(record->availability.triggers, triggerId) > 0) triggered.push_back(record->id);
    // Drops the oldest entries: of 203, the first 3 go. A record is added again each time that one
    // of its triggers fires, so the list would otherwise keep growing.
    if (triggered.size() > kept) triggered.erase(triggered.begin(), triggered.end() - kept);
    UpdateShop();
}

void ShopModule::SubscribeGameEvents() {
    subscriptions += Runtime::EventService().Battle.LevelSuccess.Subscribe([this](auto&) { UpdateShop(); });
}

void ShopModule::SubscribeShopOpened(TriggersModule& triggers, ApplicationLifecycle& lifecycle) {
    if (!ABProviderModule::GetTutorialEnabled()) m_shopOpened.SetValue(true);
    auto updateWhenOpened = [this](bool isOpened) {
        if (isOpened) UpdateShop();
    };
    subscriptions += m_shopOpened.Subscribe(updateWhenOpened, true);
    subscriptions += m_trustedTimeService.SubscribeUpdateTime([this] { UpdateShop(); });
    subscriptions += lifecycle.Subscribe([this](bool paused) {
        auto* scene = Engine::Scenes().Active();
        // When the app resumes, the shop is updated only in a scene whose name contains the main
        // scene's name.
        if (!paused && scene && scene->Name().find(Constants::SceneNames::Main) != std::string::npos) UpdateShop();
    });
    CheckShopOpened();
    subscriptions += triggers.SubscribeTriggers([this](auto&, auto&) { CheckShopOpened(); }, {s_shopOpenedTriggerName});
}

void ShopModule::CheckShopOpened() {
    m_shopOpened.SetValue(context.conditionChecker.CheckCommon(std::string(s_shopOpenedConditionName)).IsSatisfied);
}

void ShopModule::SubscribeRelocalize() {
    subscriptions += Engine::Terms().languageChanged.Subscribe([this] {
        for (auto& item : m_allShopItems) {
            item->RepresentationModel.updateTexts();
            item->PriceModel.UpdateModel();  // the price can contain a translated text, such as "Watch"
        }
    });
}

void ShopModule::SubscribeSync() {
    auto& provider = Runtime::PlayerStateProvider();
    subscriptions += provider.DataSyncModule.SubscribeSuccessSync([this] { storePurchases.OnSynced(); });
    subscriptions += provider.OnReplaced.Subscribe([this] {
        GrantLostPurchases();
        CheckShopOpened();
        // With another player state, any item can have changed, so all are passed, not only those
        // that ChangesWithTime() selects.
        UpdateShop(m_allShopItems);
    });
}

void ShopModule::OnOpenShop() {
    m_trustedTimeService.UpdateTime();
    // Reports the origin that was stored last, so it has to be set before this call.
    m_statModule.ReportStoreOpen(NameOf(OpenShopOrigin));
}

// ---- Updating the shop

void ShopModule::UpdateShop() {
    UpdateShop({});
}

void ShopModule::UpdateShop(const std::vector<ShopItem>& also) {
    // Taken before anything is removed or updated, so that the comparison at the end sees every
    // change.
    auto before = GetStateHash();
    RemoveExpiredTemporary();
    RemoveBoughtExtra();
    UpdateNotExistList();
    UpdateExistModels(also);
    // Otherwise, the count is only updated when a flag of an item changes. That doesn't happen when an item becomes
    // free, or when the shop is unlocked.
    RecalculateFreeItemsCount();
    // Comes after the update of the items, because the timers are planned from their new times.
    ScheduleUpdate();
    // The hash covers ids and `exist` flags, as in "a+,b-,". A change of price or a purchase alone
    // raises no event if the same items still exist.
    if (GetStateHash() == before) return;
    Log::Info("Rebuild shop");
    OnShopRebuild.Raise();
}

std::size_t ShopModule::GetStateHash() const {
    std::string state;
    for (auto& item : m_allShopItems) state += item->id + (item->AvailableModel.exist.Value() ? "+," : "-,");
    return std::hash<std::string>()(state);
}

void ShopModule::RemoveExpiredTemporary() {
    auto& saved = context.Saved();
    std::vector<std::string> over;
    for (auto& [id, window] : saved.temporaryOffers) {
        auto* record = context.FindRecord(id);
        bool isRegular = record && record->specialOfferType == SpecialOfferType::Regular;
        auto expiry = isRegular ? AvailableModel::CalculateExpiresAt(*record, saved) : std::nullopt;
        // An offer without a record is over too. Offers that aren't Regular get no expiry here, so
        // they stay while their record is found.
        if (!record || (expiry && *expiry <= TimeUtils::NowDateTime())) over.push_back(id);
    }
    // The ids were collected first, because erasing inside the loop over `temporaryOffers` would
    // break its iterator. The roll goes too, so a later window can't reuse it.
    for (auto& id : over) {
        saved.temporaryOffers.erase(id);
        saved.rolledRewards.erase(id);
    }
}

void ShopModule::RemoveBoughtExtra() {
    auto& picks = context.Saved().regularOffers;
    // Loops over the records rather than the picks, so that erasing a pick doesn't disturb the
    // loop.
    for (auto* record : context.records)
        if (record->type == ShopItemType::Special && record->specialOfferType == SpecialOfferType::Regular &&
            record->specialOfferRegularType == SpecialOfferRegularType::Extra && picks.contains(record->id) &&
            !Exists(*record))
            picks.erase(record->id);
}

static bool ChangesWithTime(const ShopItemModelBase& item) {
    return item.Category == ShopCategory::SpecialOffers || item.Category == ShopCategory::DailyDeals ||
           item.Category == ShopCategory::Chests || item.Category == ShopCategory::Cinema ||
           item.Type == ShopItemType::Energy || item.Type == ShopItemType::x2_loot ||
           item.Type == ShopItemType::unlim_energy;
}

void ShopModule::UpdateExistModels(const std::vector<ShopItem>& also) {
    // Items that don't depend on time are skipped unless the caller lists them in `also`. An error
    // in one item doesn't keep the others from being updated.
    for (auto& item : m_allShopItems)
        if (ChangesWithTime(*item) || std::ranges::count(also, item) > 0)
            ForItem(item->id, [&] { item->UpdateModelOnCurrentData(); });
}

void ShopModule::RecalculateFreeItemsCount() {
    auto isFree = [](auto& item) {
        auto& available = item->AvailableModel;
        return available.exist.Value() && !available.purchased.Value() && available.canBuy.Value() &&
               item->PriceModel.currency.Value() == Currency::Free;
    };
    // While the shop is locked, the count is 0 even if free items exist.
    FreeAvailableItemsCount.SetValue(m_shopOpened.Value() ? int(std::ranges::count_if(m_allShopItems, isFree)) : 0);
}

std::vector<double> ShopModule::PlannedRefreshes() const {
    std::vector<double> stamps, planned;
    for (auto& item : m_allShopItems)
        for (auto& moment :
             {item->AvailableModel.expiresAt, item->AvailableModel.availableAt, item->AvailableModel.EndOfDay()})
            if (moment && *moment > TimeUtils::NowDateTime()) stamps.push_back(TimeUtils::GetStampFromTime(*moment));
    std::ranges::sort(stamps);
    // Merges moments that lie close together and keeps the last of each group, so one refresh
    // comes after all of them. The stamps 1000, 1400, 1900 and 5000 have gaps of 400, 500 and
    // 3100, so 1900 and 5000 remain. This needs sorted stamps.
    for (std::size_t i = 0; i < stamps.size(); ++i)
        if (i + 1 == stamps.size() || stamps[i + 1] - stamps[i] >= 1000) planned.push_back(stamps[i]);
    return planned;
}

void ShopModule::ScheduleUpdate() {
    // Each update plans all timers anew, so the old ones have to go or they would pile up.
    m_disposable.Dispose();
    for (double stamp : PlannedRefreshes()) m_disposable += Scheduler::At(stamp, [this] { UpdateShop(); });
}
