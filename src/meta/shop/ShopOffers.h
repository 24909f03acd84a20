#pragma once

#include "core/events/ReactiveProperty.h"
#include "meta/shop/ShopContext.h"

/// Selects what the shop offers at present: special offers in its two places, the daily gift, pre-boosters and daily
/// deals. A rotation repeats no item before all others have been offered. If it has too few items, it offers fewer or
/// none.
class ShopOffers {
public:
    using Record = ShopItemBalanceData;
    using Records = std::vector<Record*>;

    ReactiveProperty<bool> m_shopOpened;  ///< the player has unlocked the shop
    const ShopContext& Context() const { return context; }

    /// Lists every offer and deal in `notExistItems`, except for the current special offers, gift and pre-boosters.
    void UpdateNotExistList();

    Records CurrentSpecialOffers();
    /// The number of free places for special offers. An offer that has ended keeps its place until midnight after its
    /// last day.
    int CurrentOfferSlotCount();

    Record* CurrentGift();  ///< nullptr without network time
    Records CurrentPreBoosters();
    Records CurrentDailyDeals();
    static Records CurrentRolledDailyDeals(const ShopContext&);
    static bool CanUseDailyDeal(const ShopContext&, const Record&);
    // A random item that hasn't been offered in this round. After the last item a new round begins, unless `recursive`.
    // May return nullptr.
    static Record* RollGiftItem(const Records& gifts, ShopData&, bool recursive = false);
    static Record* RollPreBoosterItem(const Records& preBoosters, ShopData&, bool recursive = false);
    static Record* RollDailyDealItem(const Records& dailyDeals, ShopData&, bool recursive = false);

    // The regular special offers. If there is none, `hasOne` is false and the result a placeholder
    Record CurrentSpecialDaily(bool& hasOne);
    Record CurrentSpecialWeekly(bool& hasOne);
    Record CurrentSpecialExtra(bool& hasOne);
    static Record SpecialOfferDummy();

protected:
    explicit ShopOffers(ShopContext context) : context(std::move(context)) {}
    bool Exists(Record&) const;

    ShopContext context;

private:
    Record* CurrentRegular(const Records& offers, bool (*hasPassed)(double stamp));
    Record* CurrentExtra();
    Record* PickRegular(const Records& candidates);
    void LogShortage(const char* of);

    std::vector<std::string> loggedShortages;
};
