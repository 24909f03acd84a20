#pragma once

#include "settings/schema/LootBoxSettings.h"
#include "state/currencies/IRewardData.h"

/// The rewards of loot boxes, random or fixed, as a plain list. LootBoxOpener then merges, sorts and grants them.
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
