/*
 * Converts a shop reward into the list of entries that represents it, and keeps that list for each
 * item until the item's reward changes. GenerateFromShopReward builds a new list at each call.
 * GenerateFromSpecialOffer returns a reference into the cache, so changes that a caller makes to
 * the list stay until the revision differs.
 */
#include "core/Runtime.h"
#include "engine/EngineLocal.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipAbility.h"

// The ids a, b, a become a: 2 and b: 1, so a repeated id gives one entry with a count.
static OrderedMap<std::string, int> Counted(const std::vector<std::string>& ids) {
    OrderedMap<std::string, int> counts;
    for (auto& id : ids) ++counts[id];
    return counts;
}

static void ListChests(RewardList& list, const std::vector<LootBoxAndActions>& boxes) {
    RewardList chests;
    // The chests are merged in a list of their own, apart from the other rewards. A single chest
    // with a displayed count of 5 is shown as 5, but if there are two chests, each counts as 1.
    for (auto& box : boxes)
        std::make_shared<ChestRewardData>(box.LootBox, boxes.size() == 1 ? box.DisplayedCount : 1)->Merge(chests);
    list.insert(list.end(), chests.begin(), chests.end());
}

RewardList ResourceReward::GenerateFromShopReward(const ShopReward& reward) {
    using std::make_shared;
    RewardList list;
    for (auto [type, amount] : {std::pair(RewardType::Energy, reward.energyAmount),
                                {RewardType::Coins, reward.softAmount},
                                {RewardType::Gems, reward.hardAmount}})
        if (amount >= 1) list.push_back(make_shared<SimpleResourceRewardData>(amount, type));
    for (auto& [id, count] : Counted(reward.metaboostIds)) list.push_back(make_shared<MetaboostRewardData>(id, count));
    for (auto& [id, count] : Counted(reward.preBustersModel.preBoosters))
        list.push_back(make_shared<PreboosterRewardData>(make_shared<EquipAbility>(id, count)));
    if (auto& pieces = reward.piecesModel; pieces.hasPieces())
        list.push_back(make_shared<PartRewardData>(pieces.targetHeroName, pieces.piecesAmount, 0));
    for (auto& [id, quality] : reward.gears)
        list.push_back(make_shared<GearRewardData>(
            GearHelper::GetGearModel(*Runtime::GameSettings().InstantiateGear(id), quality)));
    for (auto& [type, count] : reward.receipts) list.push_back(make_shared<ReceiptRewardData>(type, count));
    ListChests(list, reward.lootboxesModel.lootboxes);
    return list;
}

RewardList& ResourceReward::GenerateFromSpecialOffer(const ShopItemModelBase& item) {
    struct Listed {
        int revision = -1;
        RewardList list;
    };
    auto& specialOfferCache = EngineLocal<OrderedMap<std::string, Listed>>();
    auto& listed = specialOfferCache[item.id];
    // A new entry has revision -1, so it normally gets filled here. If generating the list throws,
    // the old revision stays, and the next call tries again.
    if (listed.revision != item.RewardModel.Revision())
        listed = {item.RewardModel.Revision(), GenerateFromShopReward(item.RewardModel)};
    return listed.list;
}
