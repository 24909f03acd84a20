/*
 * Adds up a list of reward elements into totals, one representative `Type` and, if there is a
 * chest, its rolled contents. All of this happens once, in the constructor; changing
 * `RewardElements` later doesn't update the totals. The list functions below read the elements
 * again on each call and return copies.
 */
#include "state/currencies/CommonRewardModel.h"

#include <algorithm>

#include "core/Runtime.h"
#include "meta/rewards/boxes/LootBoxOpener.h"

CommonRewardModel::CommonRewardModel(std::vector<RewardElementBalanceData> elements)
    : RewardElements(std::move(elements)) {
    PrecalculateTypeAndFields();
}

void CommonRewardModel::PrecalculateTypeAndFields() {
    for (auto& element : RewardElements) Add(element);
    // The roll has to wait until all elements are added, because only then are `LootboxModel` and
    // the chest count final.
    if (hasChest()) SetLootBoxActions(LootBoxOpener::Calculate(LootboxModel));
}

void CommonRewardModel::SetLootBoxActions(std::vector<LootBoxAction> actions) {
    lootBoxActions = std::make_shared<std::vector<LootBoxAction>>(std::move(actions));
}

void CommonRewardModel::Add(RewardType type, int& sum, int count) {
    // An amount of zero or less changes neither the sum nor `Type`, so callers can pass 0 for a
    // reward that is absent.
    if (count <= 0) return;
    sum += count;
    Type = type;
}

/// `Type` becomes the kind of reward that is added last. Energy never becomes the `Type`.
void CommonRewardModel::Add(const RewardElementBalanceData& element) {
    // The order of these calls decides `Type`: an element with 100 coins and 2 gems gives `Gems`,
    // and a chest in it as well would give `Chests`.
    Add(RewardType::Coins, SoftAmount, element.softCount);
    Add(RewardType::Gems, HardAmount, element.hardCount);
    Add(RewardType::Keys, KeysAmount, element.keysCount);
    Add(RewardType::Parts, piecesAmount, element.piecesCount);
    auto& boxes = Runtime::UnconventionalResources();
    // A chest whose id is unknown is left out entirely.
    if (element.lootbox && boxes.ContainsLootBox(element.lootbox->id)) {
        LootboxModel = boxes.ByName(element.lootbox->id);
        // A chest listed with a count of 0 still counts as one.
        Add(RewardType::Chests, LootboxCount, std::max(1, element.lootbox->count));
    }
    Add(RewardType::Receipts, receiptsAmount, element.scrolls ? element.scrolls->scrollsCount : 0);
    Add(RewardType::Gears, gearsAmount, element.gears ? int(element.gears->size()) : 0);
    Add(RewardType::Preboosters, abilitiesAmount, element.ability.empty() ? 0 : 1);
    EnergyAmount += std::max(0, element.energyCount);
}

std::vector<std::string> CommonRewardModel::Abilities() const {
    std::vector<std::string> all;
    for (auto& element : RewardElements)
        if (!element.ability.empty()) all.push_back(element.ability);
    return all;
}

std::vector<GearPointerBalanceData> CommonRewardModel::Gears() const {
    std::vector<GearPointerBalanceData> all;
    for (auto& element : RewardElements)
        if (element.gears) all.insert(all.end(), element.gears->begin(), element.gears->end());
    return all;
}

std::vector<ScrollPointerBalanceData> CommonRewardModel::Receipts() const {
    std::vector<ScrollPointerBalanceData> all;
    for (auto& element : RewardElements)
        if (element.scrolls && element.scrolls->scrollsCount > 0) all.push_back(*element.scrolls);
    return all;
}

// A hero named in two elements appears twice, as the entries aren't added together.
std::vector<std::pair<std::string, int>> CommonRewardModel::Pieces() const {
    std::vector<std::pair<std::string, int>> all;
    for (auto& element : RewardElements)
        if (!element.piecesTarget.empty() && element.piecesCount > 0)
            all.emplace_back(element.piecesTarget, element.piecesCount);
    return all;
}
