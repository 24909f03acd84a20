#include "meta/conditions/ConditionChecker.h"

#include <algorithm>

#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"

using Condition = ConditionBalanceData;

ConditionResult operator+(ConditionResult first, const ConditionResult& second) {
    first.IsSatisfied = first.IsSatisfied && second.IsSatisfied;
    if (!first.LaggingHeroData) first.LaggingHeroData = second.LaggingHeroData;
    if (first.TargetGearId.empty()) first.TargetGearId = second.TargetGearId;
    if (first.TargetGearIds.empty()) first.TargetGearIds = second.TargetGearIds;
    if (!first.achievementCurrentValue) first.achievementCurrentValue = second.achievementCurrentValue;
    if (!first.achievementTargetValue) first.achievementTargetValue = second.achievementTargetValue;
    return first;
}

ConditionResult ConditionChecker::CheckCommon(const Condition& asked, bool withoutOverride) const {
    if (!withoutOverride)
        if (auto decided = OverrideOf(asked)) return {.IsSatisfied = *decided};
    return CheckAll(asked) + ConditionResult{.IsSatisfied = CheckGiftExist(asked)};
}

ConditionResult ConditionChecker::CheckCommon(const std::string& id, bool withoutOverride) const {
    auto* condition = economy.conditions.Find(id);
    return condition ? CheckCommon(*condition, withoutOverride) : ConditionResult();
}

ConditionResult ConditionChecker::CheckCommon(const std::vector<std::string>& ids, bool withoutOverride) const {
    ConditionResult result{.IsSatisfied = true};
    for (auto& id : ids)
        if (auto* condition = economy.conditions.Find(id)) result = result + CheckCommon(*condition, withoutOverride);
    return result;
}

ConditionResult ConditionChecker::CheckCommon(const std::vector<const Condition*>& conditions) const {
    ConditionResult result{.IsSatisfied = true};
    for (auto* condition : conditions) result = result + CheckCommon(*condition);
    return result;
}

std::optional<bool> ConditionChecker::GetOverrideValue(const std::string& id) const {
    auto found = overrides.find(id);
    return found == overrides.end() ? std::nullopt : std::optional(found->second);
}

std::optional<bool> ConditionChecker::OverrideOf(const Condition& asked) const {
    if (overrides.empty()) return {};
    for (auto& [id, condition] : economy.conditions)
        if (&condition == &asked) return GetOverrideValue(id);
    return {};
}

ConditionResult ConditionChecker::CheckShop(const ShopItemBalanceData& item) const {
    auto ids = item.availability.conditions;
    if (ids.empty()) return {.IsSatisfied = true};  // then its group isn't asked either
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

static bool HasPausePassed(TimeSpan pause, const std::string& item) {
    auto* last = Runtime::PlayerState().shopData->purchasedLimited.Find(item);
    return last && TimeUtils::Now() - last->purchaseTimeStamp >= pause.milliseconds;
}

ConditionResult ConditionChecker::CheckAllShopConditions(const Condition& asked,
                                                         const ShopItemBalanceData& item) const {
    ConditionResult result{.IsSatisfied = CheckCommon(asked).IsSatisfied};
    if (!result.IsSatisfied) return result;
    auto bought = getBoughtHeroes();
    auto isBought = [&](auto& hero) { return std::ranges::find(bought, hero) != bought.end(); };
    if (asked.anyLaggingHero) result.LaggingHeroData = LaggingHeroData::Find(bought);
    if (asked.laggingHero && isBought(*asked.laggingHero))
        result.LaggingHeroData = LaggingHeroData::Find(bought, *asked.laggingHero);

    bool asksForLag = asked.anyLaggingHero || (asked.laggingHero && !asked.laggingHero->empty());
    result.IsSatisfied =
        (!asksForLag || result.LaggingHeroData) && std::ranges::all_of(asked.existingHeroes, isBought) &&
        (asked.pauseBetweenOffer.milliseconds == 0 || HasPausePassed(asked.pauseBetweenOffer, item.id)) &&
        (!asked.uniqueSpecialOfferTargetHero || CheckUniqueSpecialOfferTargetHero(item)) &&
        (!asked.uniqueContent || CheckUnique(item));
    return result;
}

int ConditionChecker::TheoryMaxLevelByParts(const std::string& heroName) {
    return PlayerSettingsSync(heroName).Level();
}
