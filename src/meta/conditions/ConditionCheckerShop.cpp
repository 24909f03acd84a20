#include <algorithm>

#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/ShopOffers.h"
#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/RewardModel.h"
#include "settings/schema/Currency.h"
#include "state/records/PlayerState.h"

ConditionResult ConditionChecker::CheckGiftExist(const ConditionBalanceData& asked) const {
    return {.IsSatisfied = !asked.giftExist || !shop.freeItemsCount || shop.freeItemsCount->Value() > 0};
}

ConditionResult ConditionChecker::CheckShop(const ShopItemBalanceData& item) const {
    auto ids = item.availability.conditions;
    if (ids.empty()) return {.IsSatisfied = true};  // if an item has no conditions, those of its group are ignored too
    if (!item.group.empty()) {
        auto& shared = economy.groups.At(item.group).conditions;
        ids.insert(ids.end(), shared.begin(), shared.end());
    }
    return CheckShopConditions(ids, item);
}

ConditionResult ConditionChecker::TryGetLaggingHeroData(const ShopItemBalanceData& item) const {
    auto ids = item.availability.conditions;
    std::erase_if(ids, [&](auto& id) {
        auto& condition = economy.conditions.At(id);
        return !condition.laggingHero && !condition.anyLaggingHero;
    });
    return CheckShopConditions(ids, item);
}

ConditionResult ConditionChecker::CheckShopConditions(const std::vector<std::string>& ids,
                                                      const ShopItemBalanceData& item) const {
    ConditionResult result{.IsSatisfied = true};
    for (auto& id : ids) result = result + CheckAllShopConditions(economy.conditions.At(id), item);
    return result;
}

/// Whether at least `pause` has passed since the item was last bought. False if it was never bought.
static bool CheckPauseBetweenOffers(TimeSpan pause, const ShopItemBalanceData& item) {
    auto* last = Runtime::PlayerState().shopData->purchasedLimited.Find(item.id);
    return last && double(TimeUtils::Now()) - double(last->purchaseTimeStamp) >= double(pause.milliseconds);
}

ConditionResult ConditionChecker::CheckAllShopConditions(const ConditionBalanceData& asked,
                                                         const ShopItemBalanceData& item) const {
    ConditionResult result;
    auto namedHero = asked.laggingHero.value_or("");
    result.IsSatisfied =
        CheckCommon(asked).IsSatisfied && (!asked.anyLaggingHero || CheckAnyLaggingHero(result.LaggingHeroData)) &&
        (namedHero.empty() || CheckLaggingHero(namedHero, result.LaggingHeroData)) && CheckExistingHeroes(asked) &&
        (asked.pauseBetweenOffer.milliseconds == 0 || CheckPauseBetweenOffers(asked.pauseBetweenOffer, item)) &&
        (!asked.uniqueSpecialOfferTargetHero || CheckUniqueSpecialOfferTargetHero(item)) &&
        (!asked.uniqueContent || CheckUnique(item));
    return result;
}

bool ConditionChecker::IsBought(const std::string& hero) const {
    return std::ranges::count(getBoughtHeroes(), hero) > 0;
}

bool ConditionChecker::CheckAnyLaggingHero(std::shared_ptr<LaggingHeroData>& found) const {
    found = GetLaggingHeroData();
    return found != nullptr;
}

/// Whether the hero is lagging. If the player doesn't have him, a lagging hero that an earlier criterion has found is
/// enough.
bool ConditionChecker::CheckLaggingHero(const std::string& hero, std::shared_ptr<LaggingHeroData>& found) const {
    if (IsBought(hero)) found = GetLaggingHeroData(hero);
    return found != nullptr;
}

bool ConditionChecker::CheckExistingHeroes(const ConditionBalanceData& asked) const {
    return std::ranges::all_of(asked.existingHeroes, [this](auto& hero) { return IsBought(hero); });
}

static std::string HeroOfReward(const ShopContext& context, const ShopItemBalanceData& item) {
    auto pieces = RewardModel::CreateReward(context, item).pieceData;
    return pieces ? pieces->targetHero : "";
}

/// Whether no regular special offer that is available now has parts of the same hero as this item.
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
                      !context.IsExcluded(offer->id) && HeroOfReward(context, *offer) == hero;
           });
}

/// The currency in which the item is paid. An item for an ad counts as free.
static Currency GetCurrency(const ShopItemBalanceData& item) {
    if (item.price.fiat) return Currency::Fiat;
    return item.price.coins > 0 ? Currency::Soft : item.price.gems < 1 ? Currency::Free : Currency::Hard;
}

/// Whether none of today's deals is paid in the same currency as this item.
bool ConditionChecker::CheckUnique(const ShopItemBalanceData& item) const {
    return !shop.context || std::ranges::none_of(ShopOffers::CurrentRolledDailyDeals(*shop.context),
                                                 [&](auto* deal) { return GetCurrency(*deal) == GetCurrency(item); });
}
