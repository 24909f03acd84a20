/*
 * Adds up and tests the amounts of a reward.
 */
#include "online/analytics/RewardStatData.h"

bool RewardStatData::IsNoReward() const {
    int parts = 0;
    // The counts are summed, so heroes listed with 0 parts still mean no reward.
    for (auto& [hero, count] : HeroTokens) parts += count;
    return CoinsCount == 0 && GemsCount == 0 && EnergyCount == 0 && parts == 0;
}

void RewardStatData::Merge(const RewardStatData& other) {
    EnergyCount += other.EnergyCount;
    CoinsCount += other.CoinsCount;
    GemsCount += other.GemsCount;
    KeysCount += other.KeysCount;
    for (auto& [hero, count] : other.HeroTokens) HeroTokens[hero] += count;
}
