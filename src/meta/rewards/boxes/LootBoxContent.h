#pragma once

#include "settings/schema/LootBoxSettings.h"
#include "state/currencies/IRewardData.h"

/// Collects the rewards of loot boxes in the order in which they are drawn. Doesn't merge, sort or grant them.
class LootBoxContent {
public:
    RewardList items;

    void AddFixed(const FixedLootBoxSettings&);
    void AddRoll(const LootBoxSettings&);

private:
    void AddAmount(RewardType, int value);
    void RollParts(const LootBoxSettings&);
    void RollReceipts(const LootBoxSettings&);
    void RollGear(const LootBoxSettings&);
};
