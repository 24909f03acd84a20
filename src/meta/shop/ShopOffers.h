#pragma once

#include "core/events/ReactiveProperty.h"
#include "meta/shop/ShopContext.h"

/// Whose turn it is in the shop: the offers in its two places, the day's gift, pre-boosters and deals. A rotation
/// repeats no item before all have had their day. One that has too few gives fewer, or none.
class ShopOffers {
public:
    using Record = ShopItemBalanceData;
    using Records = std::vector<Record*>;

    ReactiveProperty<bool> m_shopOpened;  ///< the player has come far enough for it
    const ShopContext& Context() const { return context; }

    /// Holds out every offer and deal but the current special offers, gift and pre-boosters.
    void UpdateNotExistList();

    Records CurrentSpecialOffers();
    /// An offer that has ended keeps its place until midnight after its last day.
    int CurrentOfferSlotCount();

    Record* CurrentGift();  ///< none without the network's time
    Records CurrentPreBoosters();
    Records CurrentDailyDeals();
    static Records CurrentRolledDailyDeals(const ShopContext&);
    static bool CanUseDailyDeal(const ShopContext&, const Record&);
    // Any that this round hasn't had; after the last a new round begins, unless `recursive`. May be none.
    static Record* RollGiftItem(const Records& gifts, ShopData&, bool recursive = false);
    static Record* RollPreBoosterItem(const Records& preBoosters, ShopData&, bool recursive = false);
    static Record* RollDailyDealItem(const Records& dailyDeals, ShopData&, bool recursive = false);

    // The regular offers. Without one, `hasOne` is false and the answer a placeholder.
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
    void TellOfShortage(const char* of);

    std::vector<std::string> toldShortages;
};
