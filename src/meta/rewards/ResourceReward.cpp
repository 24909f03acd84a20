/*
 * Converts loot box actions, plain amounts, reward bundles and single reward elements into lists
 * of reward items for display. The generators that mix several kinds fill a ListedRewards, and the
 * order of their calls is the order in the list. Nothing is granted here. MergeRewardData works on
 * the items it is given, so a caller that still needs the old amounts has to pass the result of
 * Copies.
 */
#include "meta/rewards/ResourceReward.h"

#include "core/Runtime.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/RewardItems.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CommonRewardModel.h"

namespace {
/// Builds a list of rewards step by step.
struct ListedRewards {
    RewardList items;

    void Gears(const std::vector<GearPointerBalanceData>& pointers) {
        for (auto& [id, quality] : pointers)
            Add<GearRewardData>(GearHelper::GetGearModel(*Runtime::GameSettings().InstantiateGear(id), quality));
    }
    void Chest(const std::string& name, int count) {
        Add<ChestRewardData>(Runtime::UnconventionalResources().ByName(name), count);
    }
    // Leaves out zero but keeps negative values: -5 becomes an item with -5. Gain turns -5 into 0
    // first, so no item is made.
    void Amount(RewardType type, int value) {
        if (value != 0) Add<SimpleResourceRewardData>(value, type);
    }
    void Gain(RewardType type, int value) { Amount(type, std::max(0, value)); }

    template <class Item>
    void Add(auto&&... arguments) {
        // The arguments are passed on as named values, so they are copied into the item and not
        // moved out of the caller's data.
        items.push_back(std::make_shared<Item>(arguments...));
    }
};
}  // namespace

RewardList ResourceReward::GenerateFromLootBox(const std::vector<LootBoxAction>& actions) {
    RewardList items;
    // The list shares its items with the actions, so merging into them later also changes the
    // amounts that the actions hold.
    for (auto& action : actions) items.push_back(action.data);
    return items;
}

RewardList ResourceReward::GenerateFromCoinsAndKeys(int coinsCount, int keysCount) {
    ListedRewards list;
    list.Gain(RewardType::Coins, coinsCount);
    list.Gain(RewardType::Keys, keysCount);
    return list.items;
}

RewardList ResourceReward::GenerateFromCommonRewardBalanceData(const CommonRewardModel& bundle) {
    ListedRewards list;
    list.Gears(bundle.Gears());
    if (bundle.hasChest()) list.Chest(bundle.LootboxModel.name, bundle.LootboxCount);
    for (auto& [type, count] : bundle.Receipts()) list.Add<ReceiptRewardData>(type, count);
    list.Gain(RewardType::Gems, bundle.HardAmount);
    list.Gain(RewardType::Energy, bundle.EnergyAmount);
    for (auto& [hero, count] : bundle.Pieces()) list.Add<PartRewardData>(hero, count);
    list.Gain(RewardType::Coins, bundle.SoftAmount);
    list.Gain(RewardType::Keys, bundle.KeysAmount);
    return list.items;
}

RewardList ResourceReward::GenerateFromRewardElementBalanceData(const RewardElementBalanceData& element) {
    ListedRewards list;
    if (element.gears) list.Gears(*element.gears);
    if (element.lootbox) list.Chest(element.lootbox->id, element.lootbox->count);
    if (element.scrolls) list.Add<ReceiptRewardData>(element.scrolls->scrollsType, element.scrolls->scrollsCount);
    list.Amount(RewardType::Gems, element.hardCount);
    list.Amount(RewardType::Energy, element.energyCount);
    // Parts need both a count and a hero, because the item looks up the hero when it is created.
    if (element.piecesCount != 0 && !element.piecesTarget.empty())
        list.Add<PartRewardData>(element.piecesTarget, element.piecesCount);
    list.Amount(RewardType::Coins, element.softCount);
    list.Amount(RewardType::Keys, element.keysCount);
    return list.items;
}

// Starts from an empty list, so equal kinds within one input are merged too. With 10 coins in the
// first list and 5 coins and 1 key in the second, the result is 15 coins and 1 key, and the coin
// item of the first list now holds 15.
RewardList ResourceReward::MergeRewardData(const RewardList& inputA, const RewardList& inputB) {
    RewardList merged;
    for (auto* input : {&inputA, &inputB})
        for (auto& item : *input) item->Merge(merged);
    return merged;
}

// The items are new, but what they point to is shared: the copy of a gear item refers to the same
// gear.
RewardList ResourceReward::Copies(const RewardList& items) {
    RewardList copies;
    for (auto& item : items) copies.push_back(item->Copy());
    return copies;
}
