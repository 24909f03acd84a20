/*
 * Sums up the worth of rewards for the statistics. Of derives it from the data of loot box actions
 * without applying them, Merge adds another total, and IsNoReward tests the result.
 */
#include "meta/rewards/RewardStatData.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "meta/rewards/RewardItems.h"

RewardStatData RewardStatData::Of(const std::vector<LootBoxAction>& actions) {
    RewardStatData worth;
    for (auto& action : actions) {
        auto type = action.data->Type();
        auto* simple = dynamic_cast<SimpleResourceRewardData*>(action.data.get());
        if (simple && type == RewardType::Coins) worth.CoinsCount = simple->Value;
        if (simple && type == RewardType::Gems) worth.GemsCount = simple->Value;
        if (simple && type == RewardType::Energy) worth.EnergyCount = simple->Value;
        if (auto* parts = dynamic_cast<PartRewardData*>(action.data.get()))
            worth.HeroTokens[parts->HeroName] += parts->Value;
        // Gear passes without an error although it has no field here; types that the enum lists
        // after it are logged.
        if (type > RewardType::Gears) Log::Error(fmt::format("Unknown reward type: {}", NameOf(type)));
    }
    return worth;
}

bool RewardStatData::IsNoReward() const {
    int parts = 0;
    // The counts matter, not the entries: a hero listed with 0 parts is still no reward.
    for (auto& [hero, count] : HeroTokens) parts += count;
    return CoinsCount == 0 && GemsCount == 0 && EnergyCount == 0 && parts == 0;
}

void RewardStatData::Merge(const RewardStatData& other) {
    EnergyCount += other.EnergyCount;
    CoinsCount += other.CoinsCount;
    GemsCount += other.GemsCount;
    KeysCount += other.KeysCount;
    // A hero that is missing here starts at 0, so 2 parts merged into an empty map give 2.
    for (auto& [hero, count] : other.HeroTokens) HeroTokens[hero] += count;
}
