#pragma once

#include "core/events/ReactiveProperty.h"
#include "meta/shop/ShopContext.h"

/// Chooses what the shop offers today. Up to two special offers are chosen by their priority. The gift, pre-boosters
/// and daily deals are chosen at random, and none is repeated before all others of its kind have been offered.
class ShopOffers {
public:
    using Record = ShopItemBalanceData;
    using Records = std::vector<Record*>;

    ReactiveProperty<bool> m_shopOpened;  ///< whether the player has unlocked the shop
    const ShopContext& Context() const { return context; }

    /// Fills `notExistItems` with all items of the categories SpecialOffers and DailyDeals, except the special offers,
    /// the gift and the pre-boosters that were chosen for today.
    void UpdateNotExistList();

    Records CurrentSpecialOffers();
    /// How many special offers can be shown, including those that are running. If an offer ends early, for example
    /// because it was bought, no other one takes its place until the midnight after its planned end.
    int CurrentOfferSlotCount();

    Record* CurrentGift();  ///< nullptr while the network time isn't known
    Records CurrentPreBoosters();
    Records CurrentDailyDeals();
    static Records CurrentRolledDailyDeals(const ShopContext&);
    static bool CanUseDailyDeal(const ShopContext&, const Record&);
    // Chooses a random item that hasn't been offered in this round. If there is none, starts a new round and tries
    // again, but only once: `recursive` is true for the second try. Returns nullptr if that fails, too.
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
