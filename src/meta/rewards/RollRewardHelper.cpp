/*
 * Turns a number of pieces into random receipts or hero parts. Both rolls count their draws in a
 * map and then write one element per key, so Ring, Socks, Ring becomes 2 of Ring and 1 of Socks. A
 * count of zero or less gives an empty list.
 */
#include "meta/rewards/RollRewardHelper.h"

#include "core/GameServices.h"
#include "core/tools/Common.h"
#include "engine/base/AnyOf.h"
#include "state/heroes/PlayerSettingsSync.h"

GearType RollRewardHelper::RollGearType() {
    using enum GearType;
    // Repeated entries raise the odds: Ring and Socks fill 2 of 6 places each, Pants and Medallion
    // 1 of 6.
    static constexpr GearType GearTypesPool[] = {Pants, Medallion, Ring, Ring, Socks, Socks};
    return AnyOf(GearTypesPool);
}

std::vector<RewardElementBalanceData> RollRewardHelper::RollScrolls(int count) {
    OrderedMap<GearType, int> rolled;
    for (int i = 0; i < std::min(count, mostAtOnce); ++i) ++rolled[RollGearType()];
    std::vector<RewardElementBalanceData> elements;
    for (auto& [type, times] : rolled) elements.push_back({.scrolls = ScrollPointerBalanceData{type, times}});
    return elements;
}

std::vector<RewardElementBalanceData> RollRewardHelper::RollParts(int count) {
    std::vector<std::pair<std::string, float>> pool;
    for (auto& hero : GameServices::GetBoughtHeroes())
        pool.emplace_back(hero, PlayerSettingsSync(hero).CalculateWeight());
    OrderedMap<std::string, int> rolled;
    // If no hero can be picked, the draw is lost, so fewer pieces than requested may come out.
    for (int i = 0; i < std::min(count, mostAtOnce); ++i)
        if (auto* picked = RandomElementByWeight(pool, [](auto& hero) { return hero.second; })) ++rolled[picked->first];
    std::vector<RewardElementBalanceData> elements;
    for (auto& [hero, times] : rolled) elements.push_back({.piecesCount = times, .piecesTarget = hero});
    return elements;
}
