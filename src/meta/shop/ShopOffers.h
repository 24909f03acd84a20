#pragma once

#include "core/events/ReactiveProperty.h"
#include "meta/shop/ShopContext.h"

/// Chooses what the shop offers today: up to two special offers, the daily gift, pre-boosters and daily deals. No item
/// is repeated before all others of its kind have been offered. If there are too few, the shop offers less or nothing.
class ShopOffers {
public:
    using Record = ShopItemBalanceData;
    using Records = std::vector<Record*>;

    ReactiveProperty<bool> m_shopOpened;  ///< whether the player has unlocked the shop
    const ShopContext& Context() const { return context; }

    /// Fills `notExistItems` with all offers and deals, except those that are available now.
    void UpdateNotExistList();

    Records CurrentSpecialOffers();
    /// The number of free places for special offers. The place of an offer stays occupied until the
    /// midnight after its planned end, even if it has ended early.
    int CurrentOfferSlotCount();

    Record* CurrentGift();  ///< nullptr while the network time isn't known
    Records CurrentPreBoosters();
    Records CurrentDailyDeals();
    static Records CurrentRolledDailyDeals(const ShopContext&);
    static bool CanUseDailyDeal(const ShopContext&, const Record&);
    // Chooses a random item that hasn't been offered in this round. When all have been offered, starts a new round,
    // unless `recursive` is true. Returns nullptr if there is no item.
    static Record* RollGiftItem(const Records& gifts, ShopData&, bool recursive = false);
    static Record* RollPreBoosterItem(const Records& preBoosters, ShopData&, bool recursive = false);
    static Record* RollDailyDealItem(const Records& dailyDeals, ShopData&, bool recursive = false);

    // The regular special offers. If there is none, `hasOne` becomes false, and the result is only a placeholder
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
