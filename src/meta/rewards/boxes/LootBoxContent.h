#pragma once

#include "settings/schema/LootBoxSettings.h"
#include "state/currencies/IRewardData.h"

/// What comes out of loot boxes, as it comes: not merged, not sorted, not granted.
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
