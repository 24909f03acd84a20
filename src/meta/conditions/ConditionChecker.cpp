#include "meta/conditions/ConditionChecker.h"

#include <algorithm>

#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "meta/rewards/UnconventionalResourcesSettings.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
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

/// What isn't asked holds.
template <class T>
static bool Is(const std::optional<T>& asked, const T& value) {
    return !asked || *asked == value;
}
static bool IsBelow(const std::optional<int>& asked, int value) {
    return !asked || *asked < value;
}

static ConditionResult CheckProgress(const Condition& asked) {
    auto& state = Runtime::PlayerState();
    int level = Runtime::LevelSettingsProvider().Current().CurrentLevelIndex();
    return {.IsSatisfied = IsBelow(asked.levelPassed, level) && Is(asked.currentLevel, level) &&
                           (!asked.levelLower || level < *asked.levelLower) &&
                           IsBelow(asked.maxSectionHigher, state.miscData.maxSection) &&
                           IsBelow(asked.hardModeMaxSectionHigher, state.hardMode.maxSection) &&
                           IsBelow(asked.sessionNumHigher, state.statisticData->sessionId)};
}

static bool CheckCurrentSectionNum(const Condition& asked) {
    if (!asked.currentSectionNum) return true;
    auto* map = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController.Get() : nullptr;
    return map && map->CurrentSectionIndex() == *asked.currentSectionNum;
}

static ConditionResult CheckGame(const Condition& asked) {
    auto& economy = *Runtime::PlayerState().economyData;
    auto hasKeysChest = [] {
        float price = Runtime::UnconventionalResources().ByKeys().settings.priceKeys;
        return Runtime::ResourceSettings().keys->Value() >= price;
    };
    return {.IsSatisfied =
                Is(asked.inGameNow, Runtime::InBattleNow()) && CheckCurrentSectionNum(asked) &&
                (!asked.featureEnabled || ABProviderModule::GetBoolValue(*asked.featureEnabled)) &&
                Is(asked.slotsEnabled, false) &&  // no hero has slots for boosters any more
                (!asked.hasKeysChest || *asked.hasKeysChest == hasKeysChest()) &&
                Is(asked.isPayingUser, economy.isPayingUser) &&
                (!ABProviderModule::GetCloseCinemaForNotPaying() || Is(asked.isCinemaOpened, economy.isCinemaOpened))};
}

/// A criterion of gear asks for a piece that has something, whether it says true or false.
static ConditionResult CheckGear(const std::optional<bool>& asked, bool pointsAtIt, auto has) {
    if (!asked) return {.IsSatisfied = true};
    for (auto& gear : Runtime::EquipData().Gear())
        if (has(*gear)) return {.IsSatisfied = true, .TargetGearId = pointsAtIt ? gear->Id() : ""};
    return {};
}

static ConditionResult CheckCanFuse(const Condition& asked) {
    if (!asked.canFuseAnyGear) return {.IsSatisfied = true};
    OrderedMap<std::string, std::vector<std::string>> alike;
    for (auto& gear : Runtime::EquipData().Gear())
        alike[EquipGear::GetStatId(gear->gear->id, gear->properties.quality, 0)].push_back(gear->id);
    ConditionResult result;
    for (auto& [kind, ids] : alike)
        if (ids.size() > 2) result.TargetGearIds.push_back(ids);
    result.IsSatisfied = !result.TargetGearIds.empty();
    return result;
}

static ConditionResult CheckEquipment(const Condition& asked) {
    return CheckGear(asked.canUpgradeAnyGear, true, [](auto& gear) { return gear.CanUpgrade(); }) +
           CheckGear(asked.hasAnyUpgradedGear, true, [](auto& gear) { return gear.properties.level > 1; }) +
           CheckGear(asked.hasNotDressedGear, false, [](auto& gear) { return gear.owner.empty(); }) +
           CheckGear(asked.hasAnyDressedGear, false, [](auto& gear) { return !gear.owner.empty(); }) +
           CheckCanFuse(asked);
}

template <class Count>
static int SumOverHeroes(Count count) {
    int sum = 0;
    for (auto& name : Runtime::GameSettings().characters()) sum += count(Runtime::PlayerState().heroes.At(name));
    return sum;
}

/// What achievements count, each with how far the player is.
static const struct {
    std::optional<int> Condition::*asked;
    int (*count)(const StatisticData&);
} goals[] = {
    {&Condition::startCompanyCount, [](auto& done) { return done.startCompanyCount; }},
    {&Condition::keyChestOpenedCount, [](auto& done) { return done.keyChestOpenedCount; }},
    {&Condition::openAnyChestCount, [](auto& done) { return done.anyChestOpenedCount; }},
    {&Condition::killMonstersCount, [](auto& done) { return done.killedMonstersCount; }},
    {&Condition::unlockedHeroesCount,
     [](auto&) { return SumOverHeroes([](auto& hero) { return hero.rating > 0 ? 1 : 0; }); }},
    {&Condition::upgradeHeroesCount, [](auto&) { return SumOverHeroes([](auto& hero) { return hero.level - 1; }); }},
    {&Condition::winLeaderBoardCount, [](auto& done) { return done.winLeaderBoardCount; }},
    {&Condition::upgradeGearCount, [](auto& done) { return done.gearUpgradeCount; }},
    {&Condition::fuseGearCount, [](auto& done) { return done.gearFuseCount; }},
};

static ConditionResult CheckGoals(const Condition& asked) {
    auto& done = *Runtime::PlayerState().statisticData;
    ConditionResult result{.IsSatisfied = true};
    auto add = [&](int current, int target) {
        result = result + ConditionResult{nullptr, current >= target, {}, {}, current, target};
    };
    for (auto& goal : goals)
        if (auto& target = asked.*goal.asked) add(goal.count(done), *target);
    if (asked.joinSocialDiscord) add(done.discordJoinDone ? 1 : 0, 1);
    return result;
}

ConditionResult ConditionChecker::CheckCommon(const Condition& asked, bool withoutOverride) const {
    if (!withoutOverride)
        if (auto decided = OverrideOf(asked)) return {.IsSatisfied = *decided};
    return CheckProgress(asked) + CheckGame(asked) + CheckEquipment(asked) + CheckGoals(asked) +
           ConditionResult{.IsSatisfied = CheckGiftExist(asked)};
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
