/*
 * Builds a reward from an item's balance and a saved roll. Amounts, gear, receipts and pieces come
 * from the roll, while chests and pre-boosters are derived from the balance, and the chests'
 * content is rolled anew by each construction or update.
 */
#include "meta/shop/items/ShopReward.h"

#include <algorithm>

#include "core/Runtime.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"

LootboxesModel::LootboxesModel(const ShopItemRewardBalanceData& reward) : reward(&reward) {
    UpdateOnCurrentData();
}

void LootboxesModel::UpdateOnCurrentData() {
    if (!reward) return;
    lootboxes.clear();
    // A count of 0 means one chest, and a negative count gives none. With a count of 3, three
    // chests are listed, each with its own roll.
    for (auto& [key, pointer] : reward->lootBoxes)
        for (int left = pointer.count == 0 ? 1 : pointer.count; left > 0; --left) {
            auto& box = BoxOf(pointer);
            int displayed = pointer.displayedCount == 0 ? 1 : pointer.displayedCount;
            lootboxes.push_back({box, LootBoxOpener::Calculate(box), displayed});
        }
}

const LootBox& LootboxesModel::BoxOf(const ShopItemLootBoxesPointerBalanceData& pointer) {
    auto& boxes = Runtime::UnconventionalResources();
    auto& named = boxes.ByName(pointer.id);
    int reached = Runtime::PlayerState().miscData.maxSection;
    // Suppose the named box ends at level 5 and the player has reached 7. A variant with maxLevel
    // 7 is passed over and one with 10 is taken. The first match in the list wins, so the list's
    // order matters. Without a match, the named box is used.
    if (pointer.isDynamic && named.settings.maxLevel < reached)
        for (auto& kin : Runtime::GameSettings().data.lootBoxes)
            if (kin.name.starts_with(pointer.id + "_") && kin.maxLevel > reached) return boxes.ByName(kin.name);
    return named;
}

PreBustersModel::PreBustersModel(const ShopItemBalanceData& item) {
    if (!item.reward) return;
    // A negative count would become a huge number when converted to size_t, so it is raised to 0.
    for (auto& [key, pointer] : item.reward->preBoosters)
        preBoosters.insert(preBoosters.end(), std::size_t(std::max(0, pointer.count)), pointer.id);
}

ShopReward::ShopReward(const ShopItemBalanceData& item, const ShopItemRewardData& roll)
    : softAmount(roll.coinsCount),
      hardAmount(roll.gemsCount),
      energyAmount(roll.energyCount),
      gears(roll.gearDatas),
      receipts(roll.receiptShopDatas),
      lootboxesModel(item.reward.value()),
      preBustersModel(item) {
    if (roll.metaboostIds) metaboostIds = *roll.metaboostIds;
    if (roll.pieceData) piecesModel = {roll.pieceData->targetHero, roll.pieceData->count};
}
