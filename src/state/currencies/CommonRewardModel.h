#pragma once

#include <string>
#include <utility>
#include <vector>

#include "meta/rewards/UnconventionalResourcesSettings.h"
#include "settings/balance/RewardElementBalanceData.h"

enum class RewardType { Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys };
NAMES(RewardType, Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys)

/// Rewards of the balance added up, to be shown and then granted.
class CommonRewardModel {
public:
    explicit CommonRewardModel(const RewardElementBalanceData& element) : CommonRewardModel(std::vector{element}) {}
    explicit CommonRewardModel(std::vector<RewardElementBalanceData> elements);

    int SoftAmount = 0, HardAmount = 0, EnergyAmount = 0, KeysAmount = 0;
    int abilitiesAmount = 0, gearsAmount = 0, receiptsAmount = 0, piecesAmount = 0;
    LootBox LootboxModel;  ///< without a name when there is none
    int LootboxCount = 0;
    RewardType Type = RewardType::Coins;  ///< what it is shown as
    std::vector<RewardElementBalanceData> RewardElements;

    std::vector<std::string> Abilities() const;
    std::vector<GearPointerBalanceData> Gears() const;
    std::vector<ScrollPointerBalanceData> Receipts() const;
    std::vector<std::pair<std::string, int>> Pieces() const;  ///< by hero
    bool hasChest() const { return LootboxCount > 0; }

private:
    void Add(const RewardElementBalanceData&);
    void Add(RewardType, int& sum, int count);
};
