#pragma once

#include <string>
#include <utility>
#include <vector>

#include "settings/balance/RewardElementBalanceData.h"
#include "state/currencies/IRewardData.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

/// A bundle of rewards from the balance, added up for showing and granting.
class CommonRewardModel {
public:
    explicit CommonRewardModel(const RewardElementBalanceData& element) : CommonRewardModel(std::vector{element}) {}
    explicit CommonRewardModel(std::vector<RewardElementBalanceData> elements);

    int SoftAmount = 0, HardAmount = 0, EnergyAmount = 0, KeysAmount = 0;
    int abilitiesAmount = 0, gearsAmount = 0, receiptsAmount = 0, piecesAmount = 0;
    LootBox LootboxModel;  ///< the chest in the bundle; its name is empty if there is none
    int LootboxCount = 0;
    RewardType Type = RewardType::Coins;  ///< the kind of reward whose icon represents the bundle
    std::vector<RewardElementBalanceData> RewardElements;

    std::vector<std::string> Abilities() const;
    std::vector<GearPointerBalanceData> Gears() const;
    std::vector<ScrollPointerBalanceData> Receipts() const;
    /// The heroes' names and how many of their parts the bundle has.
    std::vector<std::pair<std::string, int>> Pieces() const;
    bool hasChest() const { return LootboxCount > 0; }

    /// The contents of the chest, rolled in the constructor. Copies of this model share the list, so a reward that was
    /// granted through one counts as granted in all.
    std::vector<LootBoxAction>& LootBoxActions() const { return *lootBoxActions; }
    void SetLootBoxActions(std::vector<LootBoxAction>);  ///< gives this copy its own list; other copies keep theirs

private:
    void PrecalculateTypeAndFields();
    void Add(const RewardElementBalanceData&);
    void Add(RewardType, int& sum, int count);

    std::shared_ptr<std::vector<LootBoxAction>> lootBoxActions = std::make_shared<std::vector<LootBoxAction>>();
};
