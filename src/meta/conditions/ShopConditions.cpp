#include <algorithm>

#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/ShopOffers.h"
#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/RewardModel.h"
#include "settings/schema/Currency.h"

bool ConditionChecker::CheckGiftExist(const ConditionBalanceData& asked) const {
    return !asked.giftExist || !shop.freeItemsCount || shop.freeItemsCount->Value() > 0;
}

static std::string HeroOfReward(const ShopContext& context, const ShopItemBalanceData& item) {
    auto pieces = RewardModel::CreateReward(context, item).pieceData;
    return pieces ? pieces->targetHero : "";
}

/// No regular offer that runs now has parts of the same hero.
bool ConditionChecker::CheckUniqueSpecialOfferTargetHero(const ShopItemBalanceData& item) const {
    if (!shop.context || std::exchange(isRollingForCheck, true)) return true;
    struct Rolling {
        bool& is;
        ~Rolling() { is = false; }
    } rolling{isRollingForCheck};
    auto& context = *shop.context;
    auto hero = HeroOfReward(context, item);
    return hero.empty() || std::ranges::none_of(context.Saved().regularOffers, [&](auto& pick) {
               auto* offer = context.FindRecord(pick.first);
               return offer && offer->type == ShopItemType::Special &&
                      offer->specialOfferType == SpecialOfferType::Regular &&
                      AvailableModel::CalculateExist(*offer, context.Saved(), nullptr) &&
                      !context.IsHeldOut(offer->id) && HeroOfReward(context, *offer) == hero;
           });
}

/// An ad counts as free.
static Currency GetCurrency(const ShopItemBalanceData& item) {
    if (item.price.fiat) return Currency::Fiat;
    return item.price.coins > 0 ? Currency::Soft : item.price.gems < 1 ? Currency::Free : Currency::Hard;
}

/// No deal of today is paid in the same way.
bool ConditionChecker::CheckUnique(const ShopItemBalanceData& item) const {
    return !shop.context || std::ranges::none_of(ShopOffers::CurrentRolledDailyDeals(*shop.context),
                                                 [&](auto* deal) { return GetCurrency(*deal) == GetCurrency(item); });
}
