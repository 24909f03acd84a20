/*
 * Works out from the balance data, the saved purchases and the clock whether an item is offered,
 * until when, and whether it can be bought. An update has two phases, with reward and price
 * calculated in between. UpdateModel() settles the times and sets willExistSoon, which RewardModel
 * and PriceModel check before they update. UpdateLate() then brings in the price model, and
 * UpdateModelLate() sets exist, canBuy and purchased. CalculateAvailableAt(), and through it
 * CalculateExist(), can write to the saved data and the record, so merely asking can start a
 * delay.
 */
#include "meta/shop/items/AvailableModel.h"

#include <algorithm>
#include <climits>

#include "engine/base/Number.h"
#include "meta/ads/AdvModule.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/ShopContext.h"
#include "meta/shop/items/PriceModel.h"
#include "meta/shop/items/RewardModel.h"
#include "online/kits/IIAPService.h"
#include "settings/flags/ABProviderModule.h"
#include "state/currencies/CurrencyModule.h"
#include "state/records/ShopData.h"

// ---- When an item is available

static DateTime MomentAfter(std::int64_t stamp, double milliseconds) {
    return TimeUtils::GetTimeFromStamp(double(stamp) + milliseconds);
}

static bool IsTimeTrusted(const ShopItemBalanceData& item) {
    return item.gift ? TimeUtils::isTimeTrustedForGift() : TimeUtils::isTimeTrusted();
}

/// When the item's temporary window began, or now if it begins now. A window that begins later than now comes from a
/// clock that was ahead, and doesn't count.
static std::int64_t WindowStart(const ShopItemBalanceData& item, const ShopData& saved) {
    auto* window = saved.temporaryOffers.Find(item.id);
    // With a saved start of 12:00, the result is 11:00 if it is 11:00 now, and 12:00 if it is
    // 13:00.
    return std::min(window ? window->coolDownStartTime : TimeUtils::Now(), TimeUtils::Now());
}

// The first rule that fits wins: end of day, end of week, then the item's own window. Until
// UpdateModel() has saved the start of that window, it is counted from now, so a new item has its
// full duration left.
std::optional<DateTime> AvailableModel::CalculateExpiresAt(const ShopItemBalanceData& item, const ShopData& saved) {
    auto now = double(TimeUtils::Now());
    if (item.dailyDeal || item.specialOfferRegularType == SpecialOfferRegularType::Daily)
        return TimeUtils::GetTimeFromStamp(double(TimeUtils::NextMidnight(now)));
    if (item.specialOfferRegularType == SpecialOfferRegularType::Weekly) return TimeUtils::NextWeekStart(now);
    // The duration is in seconds, but stamps are in milliseconds: 3600 gives a window of 3,600,000
    // ms. A duration of 0 means that there is no window.
    if (double seconds = item.availability.availableDuration)
        return MomentAfter(WindowStart(item, saved), seconds * 1000);
    return {};
}

std::optional<DateTime> AvailableModel::CalculateAvailableAt(ShopItemBalanceData& item, ShopData& saved) {
    if (auto& delay = item.availability.delayBeforeAvailable; delay != 0) {
        // This clears the delay in the balance record itself, so later calls skip this branch. The
        // present call still returns the saved start, which isn't later than now.
        if (item.category == ShopCategory::Cinema && !ABProviderModule::GetCloseCinemaForNotPaying()) delay = 0;
        // Saved only once, because a new start in each call would push the end of the delay ahead
        // for ever.
        if (!saved.availableAfterTime.contains(item.id)) saved.availableAfterTime[item.id] = {TimeUtils::Now(), 0};
        auto& start = saved.availableAfterTime[item.id].coolDownStartTime;
        start = std::min(start, TimeUtils::Now());  // else it was saved while the device's clock was ahead
        return MomentAfter(start, delay);
    }
    if (item.availability.availableDuration != 0) return MomentAfter(WindowStart(item, saved), 0);
    auto expiry = CalculateExpiresAt(item, saved);
    // The start is counted back from the end: a daily item that ends at midnight on the 6th began
    // at midnight on the 5th. A daily deal lasts one day even if its type is Weekly, as in
    // CalculateExpiresAt().
    bool lastsAWeek = !item.dailyDeal && item.specialOfferRegularType == SpecialOfferRegularType::Weekly;
    if (expiry) *expiry -= std::chrono::days(lastsAWeek ? 7 : 1);
    return expiry;
}

// ---- How often an item was bought

static int BoughtCount(const auto& counts, const std::string& id) {
    auto* entry = counts.Find(id);
    return entry ? entry->purchasedCount : 0;
}

int AvailableModel::CanBuyMoreTimes(const ShopItemBalanceData& item, const ShopData& saved) {
    // A limit of 0 means no limit. With limits of 3 in all and 2 in a row, and 1 and 2 purchases
    // counted, 2 and 0 are left, so the result is 0.
    auto left = [](int limit, int bought) { return limit == 0 ? INT_MAX : WrappingDifference(limit, bought); };
    return std::min(left(item.availability.canBuyCount, BoughtCount(saved.purchasedLimited, item.id)),
                    left(item.availability.canBuyInRowCount, BoughtCount(saved.regularOffers, item.id)));
}

/// A gift ends at midnight UTC, so that all time zones get one gift per day. Other items end at local midnight.
static bool IsOfToday(const ShopItemBalanceData& item, const ShopItemPurchasedData& purchase) {
    auto stamp = double(purchase.purchaseTimeStamp);
    return item.gift ? TimeUtils::TimeIsToday(stamp) : !TimeUtils::PassedMidnight(stamp, purchase.purchaseDay);
}

bool AvailableModel::CalculatePurchased(const ShopItemBalanceData& item, const ShopData& saved) {
    auto* last = item.availability.oneTimePerDay ? saved.purchasedOneTimePerDay.Find(item.id) : nullptr;
    int inRow = item.availability.canBuyInRowCount;
    // Without the test for 0, an item that has no limit in a row would count as bought, because 0
    // >= 0.
    return (last && IsOfToday(item, *last)) || (inRow != 0 && BoughtCount(saved.regularOffers, item.id) >= inRow);
}

std::optional<DateTime> AvailableModel::EndOfDay() const {
    using namespace std::chrono;
    // Rounds down to the start of the day and adds one: 15:30 on the 5th gives 0:00 on the 6th.
    // This holds while the gift is offered, whether it was taken or not.
    if (record.gift && exist.Value()) return floor<days>(TimeUtils::NowDateTime()) + days(1);
    if (!record.availability.oneTimePerDay || !purchased.Value()) return {};
    return TimeUtils::GetTimeFromStamp(double(TimeUtils::NextMidnight(double(TimeUtils::Now()))));
}

// ---- Whether an item is offered and can be bought

static bool HasUselessParts(const ShopItemBalanceData& item) {
    // An item that names no hero passes, because its hero is chosen only when the reward is
    // rolled.
    auto& hero = item.reward->pieces.targetHero;
    return !hero.empty() && RewardModel::HasLastRank(hero);
}

bool AvailableModel::CalculateExist(ShopItemBalanceData& item, ShopData& saved, const AdvModule* ads) {
    // Both are calculated before the tests below, so a delay starts to run even if the item is
    // refused for another reason.
    auto expiry = CalculateExpiresAt(item, saved), start = CalculateAvailableAt(item, saved);
    auto now = TimeUtils::NowDateTime();
    return !item.availability.neverAvailable && CanBuyMoreTimes(item, saved) >= 1 && (!expiry || *expiry > now) &&
           (!start || *start <= now) && (!item.price.adv || !ads || ads->CanShowIgnoreAdAvailable(item.id)) &&
           !HasUselessParts(item);
}

// Checks the means of payment, but neither purchases nor the time window, which UpdateModelLate()
// adds. For coins and gems, PriceModel must have set priceValue before.
AvailableModel::CanBuyResponse AvailableModel::GetCanBuy(const ShopContext& context, const ShopItemBalanceData& item,
                                                         const PriceModel& price) {
    switch (price.currency.Value()) {
        case Currency::Adv:
            return {context.advModule.CanShow(item.id, true).Value(), CantBuyReason::NoAdAvailable};
        case Currency::Fiat:
            return {context.iapService.IsReady().Value(), CantBuyReason::NoInternet};
        case Currency::Soft:
            return {context.currencyModule.CanSpend(CurrencyType::Soft, price.priceValue), CantBuyReason::NoEnoughSoft};
        case Currency::Hard:
            return {context.currencyModule.CanSpend(CurrencyType::Hard, price.priceValue), CantBuyReason::NoEnoughHard};
        default:
            return {IsTimeTrusted(item), CantBuyReason::NoInternet};
    }
}

// ---- Updating the model

AvailableModel::AvailableModel(const ShopContext& context, ShopItemBalanceData& record)
    : context(context), record(record) {
    if (record.price.fiat) disposables += context.iapService.IsReady().Subscribe([this](bool) { UpdateModelLate(); });
    if (record.price.adv)
        disposables += context.advModule.CanShow(record.id, true).Subscribe([this](bool) { UpdateModel(); });
    // When an item goes off offer, this keeps UpdateModelLate() from bringing it back with an old
    // reward and price. Only UpdateModel() can set willExistSoon again.
    exist.Subscribe([this](bool is) { willExistSoon &= is; });
    UpdateModel();
}

bool AvailableModel::IsOnOffer() const {
    return CalculateExist(record, context.Saved(), &context.advModule) && !context.IsExcluded(record.id) &&
           context.conditionChecker.CheckShop(record).IsSatisfied;
}

void AvailableModel::UpdateModel() {
    auto& saved = context.Saved();
    UpdateCounters();
    // The order matters: a reward is rolled and saved only for an item that is on offer.
    willExistSoon = IsOnOffer() && RewardModel::RollSomethingToPayFor(context, record);
    if (!willExistSoon) return exist.SetValue(false);
    // Saving the start fixes the window. Later updates find the same start, so the remaining time
    // runs down instead of beginning again.
    if (record.availability.availableDuration != 0)
        saved.temporaryOffers[record.id].coolDownStartTime = WindowStart(record, saved);
    availableAt = record.price.adv ? MomentAfter(TimeUtils::Now(), context.advModule.MillisecondsToCooldown(record.id))
                                   : CalculateAvailableAt(record, saved);
    expiresAt = CalculateExpiresAt(record, saved);
    if (record.type == ShopItemType::Special && expiresAt) OccupyPlace();
}

void AvailableModel::UpdateCounters() {
    // The limit in all goes before the limit in a row. With 0 in all, 3 in a row and one purchase,
    // the counters show 1 of 3.
    int inAll = record.availability.canBuyCount, inRow = record.availability.canBuyInRowCount;
    if (inAll == 0 && inRow == 0) return limitedPurchaseCount.SetValue(false);
    auto& saved = context.Saved();
    purchasedCount.SetValue(inAll != 0 ? BoughtCount(saved.purchasedLimited, record.id)
                                       : BoughtCount(saved.regularOffers, record.id));
    limitedPurchaseCount.SetValue(true);
    maxPurchaseCount.SetValue(inAll != 0 ? inAll : inRow);
}

// An offer that ends on Tuesday at 14:00 keeps its place until the following midnight. Updates
// come here repeatedly while it runs, so an id that is already listed isn't added again.
void AvailableModel::OccupyPlace() {
    auto& places = context.Saved().occupiedOfferPlaces;
    if (std::ranges::count(places, record.id, &OccupiedSlotData::id) == 0)
        places.push_back({record.id, TimeUtils::NextMidnight(TimeUtils::GetStampFromTime(*expiresAt))});
}

// Keeps only the address, so the price model must exist for as long as this object uses it.
void AvailableModel::UpdateLate(const PriceModel& price) {
    priceModel = &price;
    UpdateModelLate();
}

bool AvailableModel::IsInTime() const {
    auto now = TimeUtils::NowDateTime();
    // A known start decides alone here. The expiry still counts, because canBuy also needs exist,
    // and CalculateExist() refuses an item after its end.
    if (availableAt) return *availableAt <= now;
    return (!expiresAt || *expiresAt > now) &&
           (priceModel->currency.Value() != Currency::Free || IsTimeTrusted(record));
}

void AvailableModel::UpdateModelLate() {
    if (!priceModel) return;
    // If the item can be had again for an ad, an earlier purchase doesn't block it.
    bool isAgainForAd = !record.price.adv && context.advModule.CanShowIgnoreAdAvailable(record.id);
    bool isPurchased = CalculatePurchased(record, context.Saved()) && !isAgainForAd;
    // This must come before canBuy, which reads exist. The offer is checked again because time may
    // have passed since UpdateModel().
    exist.SetValue(willExistSoon && IsOnOffer());
    canBuy.SetValue(exist.Value() && !isPurchased && IsInTime() && GetCanBuy(context, record, *priceModel).canBuy);
    purchased.SetValue(isPurchased);
}

CantBuyReason AvailableModel::GetCantBuyReason() const {
    // Looks at the payment alone: an item that was already bought, but could be paid for, gives
    // NoReason.
    return priceModel ? GetCanBuy(context, record, *priceModel).cantBuyReason : CantBuyReason::NoReason;
}
