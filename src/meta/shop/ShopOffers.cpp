/*
 * Decides which items have their turn in the shop: unique special offers by priority, and gifts,
 * pre-boosters, daily deals and regular offers by random choice. A random choice is saved with its
 * time stamp, so asking again finds the same item until its time is over, and only then is a new
 * one chosen. Several of the methods that look like getters therefore change the saved data.
 * UpdateNotExistList() collects the ids of items that are out of turn for the rest of the shop.
 */
#include "meta/shop/ShopOffers.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/AnyOf.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/RewardModel.h"
#include "settings/flags/ABProviderModule.h"

using Rolls = OrderedMap<std::string, ShopItemCoolDownStartData>;

constexpr int offerPlaces = 2;
constexpr std::size_t preBoostersADay = 3, dealsADay = 2;
// Saved instead of the current time for items that can't be used today. These times are never today, so the items don't
// count as offered.
constexpr std::int64_t giftPassedOver = 0, dealPassedOver = 800 * 253'402'300'799;

// Works on its own copy of the list, so the caller's list stays whole. std::invoke lets `test` be
// a pointer to a member, such as &Record::gift, as well as a lambda.
template <class Test>
static ShopOffers::Records Filtered(ShopOffers::Records records, Test test) {
    std::erase_if(records, [&](auto* record) { return !std::invoke(test, *record); });
    return records;
}

static ShopItemBalanceData* AnyOrNone(const ShopOffers::Records& records) {
    return records.empty() ? nullptr : AnyOf(records);
}

static bool IsOfLocalDay(double stamp) {
    return !TimeUtils::PassedMidnight(stamp);
}

// A saved id without a record is skipped. CurrentPreBoosters() and CurrentDailyDeals() then see a
// free place and roll another item for it.
static ShopOffers::Records RolledToday(const ShopContext& context, const Rolls& rolls, bool (*isToday)(double)) {
    ShopOffers::Records today;
    for (auto& [id, roll] : rolls)
        if (auto* record = context.FindRecord(id); record && isToday(double(roll.coolDownStartTime)))
            today.push_back(record);
    return today;
}

bool ShopOffers::Exists(Record& record) const {
    return AvailableModel::CalculateExist(record, context.Saved(), &context.advModule);
}

void ShopOffers::UpdateNotExistList() {
    auto offered = CurrentSpecialOffers();
    // This can be nullptr, which does no harm, because the list is only searched for the records
    // below.
    offered.push_back(CurrentGift());
    std::ranges::copy(CurrentPreBoosters(), std::back_inserter(offered));
    // Rebuilt from nothing by each call, so an id doesn't stay on the list once its item has its
    // turn.
    context.notExistItems.clear();
    for (auto* record : context.records) {
        bool takesTurns =
            record->category == ShopCategory::SpecialOffers || record->category == ShopCategory::DailyDeals;
        if (takesTurns && std::ranges::count(offered, record) == 0) context.notExistItems.push_back(record->id);
    }
}

// ---- Unique special offers

ShopOffers::Records ShopOffers::CurrentSpecialOffers() {
    if (!m_shopOpened.Value()) return {};
    auto places = std::size_t(CurrentOfferSlotCount());
    auto offers = Filtered(context.records, [this](Record& record) {
        return record.category == ShopCategory::SpecialOffers && record.specialOfferType == SpecialOfferType::Unique &&
               Exists(record);
    });
    // The lowest number wins, and equal priorities keep the order of the records. With one free
    // place and the priorities 3, 1 and 2, only the offer with 1 stays.
    std::ranges::stable_sort(offers, {}, [](auto* record) { return record->availability.priority; });
    offers.resize(std::min(offers.size(), places));
    return offers;
}

/// Until when an offer that begins now can keep its place.
static std::int64_t LatestEnd(const ShopContext& context) {
    // Durations are in seconds and stamps in milliseconds. If the longest offer lasts 10 days,
    // 864000 s become 864000000 ms, and the limit is the next midnight after that moment. It is
    // never based on less than 7 days.
    double longest = 7 * 24 * 3600;
    for (auto* record : context.records) longest = std::max<double>(longest, record->availability.availableDuration);
    return TimeUtils::NextMidnight(double(TimeUtils::Now()) + longest * 1000);
}

int ShopOffers::CurrentOfferSlotCount() {
    auto& places = context.Saved().occupiedOfferPlaces;
    // A later end than any offer can have comes from a clock that was ahead.
    std::erase_if(places, [now = TimeUtils::Now(), latest = LatestEnd(context)](auto& place) {
        return place.occupiedBeforeStamp < now || place.occupiedBeforeStamp > latest;
    });
    // A place stays taken until its time is over, even if its offer doesn't exist any more. An
    // offer that still exists isn't counted, because it competes for a place in
    // CurrentSpecialOffers() itself. With 2 places and one ended offer, 1 is free.
    auto ended = std::ranges::count_if(places, [this](auto& place) {
        auto* record = context.FindRecord(place.id);
        return record && !Exists(*record);
    });
    // More ended offers than places can be on record. A negative number would become a huge one
    // when CurrentSpecialOffers() converts it to std::size_t.
    return std::max(0, offerPlaces - int(ended));
}

// ---- Choosing the items of the day

static ShopItemBalanceData* RollInRound(const ShopOffers::Records& all, Rolls& rolls, bool (*isToday)(double),
                                        bool recursive) {
    // Items take turns in rounds: only one without a saved roll can be chosen. When none is left,
    // the rolls of earlier days are erased and the choice is made again. If A and B were rolled on
    // earlier days and C today, the next item is A or B. Today's rolls stay, so an item doesn't
    // come twice in a day.
    if (auto* next = AnyOrNone(Filtered(all, [&](auto& record) { return !rolls.contains(record.id); }))) return next;
    // Walks over a copy, because erasing from the map itself would disturb the loop. The erasure
    // covers the whole map, not only the items in `all`.
    for (auto& [id, roll] : Rolls(rolls))
        if (!isToday(double(roll.coolDownStartTime))) rolls.erase(id);
    // `recursive` means that the round has already been restarted. Nothing is free even so, and
    // another call would repeat without end.
    return recursive ? nullptr : RollInRound(all, rolls, isToday, true);
}

// The day test is the one with which CurrentGift() looks for today's gift, so both agree on which
// roll is today's.
ShopOffers::Record* ShopOffers::RollGiftItem(const Records& gifts, ShopData& saved, bool recursive) {
    return RollInRound(gifts, saved.rolledGifts, TimeUtils::TimeIsToday, recursive);
}
ShopOffers::Record* ShopOffers::RollPreBoosterItem(const Records& preBoosters, ShopData& saved, bool recursive) {
    return RollInRound(preBoosters, saved.rolledPreBoosters, IsOfLocalDay, recursive);
}
ShopOffers::Record* ShopOffers::RollDailyDealItem(const Records& dailyDeals, ShopData& saved, bool recursive) {
    return RollInRound(dailyDeals, saved.rolledDailyDeals, IsOfLocalDay, recursive);
}

// Used for gifts too, through RollUsable(). The reward is created as a trial: an item whose pieces
// have no target hero is refused, and so is one whose conditions aren't met.
bool ShopOffers::CanUseDailyDeal(const ShopContext& context, const Record& record) {
    auto pieces = RewardModel::CreateReward(context, record).pieceData;
    if (pieces && pieces->count > 0 && pieces->targetHero.empty()) return false;
    return context.conditionChecker.CheckShop(record).IsSatisfied;
}

/// Chooses items at random until CanUseDailyDeal() accepts one. Each item is tried only once.
static ShopItemBalanceData* RollUsable(const ShopContext& context, ShopOffers::Records untried, Rolls& rolls,
                                       decltype(ShopOffers::RollGiftItem) roll, std::int64_t passedOver) {
    while (auto* next = untried.empty() ? nullptr : roll(untried, context.Saved(), false)) {
        bool passes = ShopOffers::CanUseDailyDeal(context, *next);
        // A refused item gets a roll as well, so it has had its turn in this round, but with a
        // stamp that doesn't make it an item of today.
        rolls[next->id] = {passes ? TimeUtils::Now() : passedOver, 0};
        if (passes) return next;
        // Guarantees that the loop ends: roll() may restart the round and free this item again,
        // but the list gets shorter with each refusal.
        std::erase(untried, next);
    }
    return nullptr;
}

/// Each update finds the same shortage, so it is logged only once.
void ShopOffers::LogShortage(const char* of) {
    if (std::ranges::count(loggedShortages, of) > 0) return;
    loggedShortages.emplace_back(of);
    Log::Warning(fmt::format("the shop has too few {} for today", of));
}

ShopOffers::Record* ShopOffers::CurrentGift() {
    // While the time isn't trusted there is no gift, and the saved rolls stay as they are.
    if (!TimeUtils::isTimeTrustedForGift()) return nullptr;
    auto& rolls = context.Saved().rolledGifts;
    // Today's gift stays the same all day. If its record is gone, the result is nullptr and no
    // other gift is rolled today.
    for (auto& [id, roll] : rolls)
        if (TimeUtils::TimeIsToday(double(roll.coolDownStartTime))) return context.FindRecord(id);
    auto* gift = RollUsable(context, Filtered(context.records, &Record::gift), rolls, RollGiftItem, giftPassedOver);
    if (gift)
        context.Saved().rolledRewards.erase(gift->id);  // else its random pieces would be for the same hero for ever
    else
        LogShortage("gifts");
    return gift;
}

ShopOffers::Records ShopOffers::CurrentPreBoosters() {
    auto all = Filtered(context.records, &Record::preBooster);
    if (all.empty() || !ABProviderModule::GetPreBoostersEnabled()) return {};
    auto& rolls = context.Saved().rolledPreBoosters;
    auto today = RolledToday(context, rolls, IsOfLocalDay);
    // Ends with three items, or earlier when the roll finds nothing. Each roll is saved before the
    // next pass, so the same item can't be chosen again. With one item left from earlier today,
    // two more are rolled.
    while (auto* next = today.size() < preBoostersADay ? RollPreBoosterItem(all, context.Saved()) : nullptr) {
        rolls[next->id] = {TimeUtils::Now(), 0};
        today.push_back(next);
    }
    if (today.size() < preBoostersADay) LogShortage("pre-boosters");
    return today;
}

ShopOffers::Records ShopOffers::CurrentRolledDailyDeals(const ShopContext& context) {
    return RolledToday(context, context.Saved().rolledDailyDeals, TimeUtils::TimeIsToday);
}

ShopOffers::Records ShopOffers::CurrentDailyDeals() {
    auto all = Filtered(context.records, &Record::dailyDeal), today = CurrentRolledDailyDeals(context);
    // Only shortens the list; a bare resize to two would add null pointers when there are fewer
    // deals.
    today.resize(std::min(today.size(), dealsADay));
    while (today.size() < dealsADay) {
        // Today's deals are taken out first, so the same one can't fill both places.
        auto others = Filtered(all, [&](auto& record) { return std::ranges::count(today, &record) == 0; });
        auto* next = RollUsable(context, others, context.Saved().rolledDailyDeals, RollDailyDealItem, dealPassedOver);
        if (!next) break;
        today.push_back(next);
    }
    if (today.size() < dealsADay) LogShortage("daily deals");
    return today;
}

// ---- Regular special offers

static ShopOffers::Records RegularOffers(const ShopContext& context, SpecialOfferRegularType kind) {
    return Filtered(context.records, [kind](auto& record) {
        return record.type == ShopItemType::Special && record.specialOfferType == SpecialOfferType::Regular &&
               record.specialOfferRegularType == kind;
    });
}

// `hasOne` tells the caller whether the record is a real offer or the dummy. Both are returned as
// copies, so changing the result doesn't change the shop's records.
static ShopItemBalanceData OrDummy(const ShopItemBalanceData* offer, bool& hasOne) {
    hasOne = offer;
    return offer ? *offer : ShopOffers::SpecialOfferDummy();
}

ShopOffers::Record ShopOffers::SpecialOfferDummy() {
    Record dummy;
    dummy.id = "specialofferdummy";
    dummy.reward.emplace();
    return dummy;
}
ShopOffers::Record ShopOffers::CurrentSpecialDaily(bool& hasOne) {
    auto dailies = RegularOffers(context, SpecialOfferRegularType::Daily);
    return OrDummy(CurrentRegular(dailies, TimeUtils::PassedMidnight), hasOne);
}
ShopOffers::Record ShopOffers::CurrentSpecialWeekly(bool& hasOne) {
    auto weeklies = RegularOffers(context, SpecialOfferRegularType::Weekly);
    return OrDummy(CurrentRegular(weeklies, TimeUtils::PassedWeek), hasOne);
}
ShopOffers::Record ShopOffers::CurrentSpecialExtra(bool& hasOne) {
    return OrDummy(CurrentExtra(), hasOne);
}

ShopOffers::Record* ShopOffers::PickRegular(const Records& candidates) {
    auto* offer = AnyOrNone(candidates);
    // The stamp starts the offer's time, and the 0 is the count that RecordBuy() raises. Without a
    // candidate, nothing is saved.
    if (offer) context.Saved().regularOffers[offer->id] = {TimeUtils::Now(), 0};
    return offer;
}

ShopOffers::Record* ShopOffers::CurrentRegular(const Records& offers, bool (*hasPassed)(double)) {
    auto& picks = context.Saved().regularOffers;
    // A pick whose day or week isn't over yet wins, which keeps the offer the same between calls.
    for (auto* offer : offers)
        if (auto* pick = picks.Find(offer->id); pick && !hasPassed(double(pick->coolDownStartTime))) return offer;
    // A saved pick excludes its offer even after its time is over, so the others get their turn
    // first. Offers with triggers aren't chosen here at all.
    auto isCandidate = [&](Record& offer) {
        return !picks.contains(offer.id) && offer.availability.triggers.empty() &&
               context.conditionChecker.CheckShop(offer).IsSatisfied && Exists(offer);
    };
    if (auto* offer = PickRegular(Filtered(offers, isCandidate))) return offer;
    // No candidate is left, so the round begins again: if A and B have both had their turn, both
    // can be chosen now. Only the ids in `offers` are erased, because the map also holds the picks
    // of the other kinds of regular offers. If the conditions still rule out all of them, the
    // result is nullptr.
    for (auto* offer : offers) picks.erase(offer->id);
    return PickRegular(Filtered(offers, isCandidate));
}

ShopOffers::Record* ShopOffers::CurrentExtra() {
    auto& saved = context.Saved();
    auto extras = RegularOffers(context, SpecialOfferRegularType::Extra);
    for (auto* extra : extras)
        if (auto* pick = saved.regularOffers.Find(extra->id)) {
            // The age is in milliseconds and availableDuration in seconds, so an offer of 3600 s
            // runs while its age is below 3600000.
            double age = double(TimeUtils::Now()) - double(pick->coolDownStartTime);
            // It is below 0 if the offer was chosen while the device's clock was ahead.
            if (age >= 0 && age < extra->availability.availableDuration * 1000) return extra;
        }
    auto& triggered = saved.triggeredSpecialOffers;
    // Drops ids without a record and offers that are bought out. With a limit of 2, an id stays
    // after one purchase and goes after the second; a limit of 0 means that there is none.
    std::erase_if(triggered, [&](auto& id) {
        auto* record = context.FindRecord(id);
        auto* bought = saved.purchasedLimited.Find(id);
        int limit = record ? record->availability.canBuyCount : 0;
        return !record || (limit != 0 && bought && bought->purchasedCount >= limit);
    });
    Records candidates;
    // The list can also name offers that aren't extras, so only those found in `extras` become
    // candidates.
    for (auto& id : triggered)
        if (auto* record = context.FindRecord(id); std::ranges::count(extras, record) > 0) candidates.push_back(record);
    for (auto* extra : extras)
        if (extra->availability.triggers.empty()) candidates.push_back(extra);
    auto* offer = PickRegular(
        Filtered(candidates, [this](auto& extra) { return context.conditionChecker.CheckShop(extra).IsSatisfied; }));
    // Being chosen uses up the trigger; otherwise the offer would be a candidate again as soon as
    // its time is over. Triggered offers that weren't chosen stay listed for a later call.
    if (auto listed = offer ? std::ranges::find(triggered, offer->id) : triggered.end(); listed != triggered.end())
        triggered.erase(listed);
    return offer;
}
