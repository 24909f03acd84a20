#pragma once

#include <memory>
#include <string>
#include <vector>

class Ability;
class Icon;
struct LuckySpinBalanceData;
struct RewardElementBalanceData;

/// How a reward is shown on the wheel of fortune.
struct LuckySpinPrize {
    /// The picture of an ability, a receipt, gems, keys or coins; other rewards have none here.
    std::shared_ptr<Icon> icon;
    int amount = 0;

    static LuckySpinPrize GetIconAndCount(const RewardElementBalanceData&);
    /// The prize's name for the player. Not for an ability: the popup shows the ability's description instead.
    static std::string NameOf(const RewardElementBalanceData&);
    /// The ability that is the prize, found by the name of its file or else by its id; nullptr if there is none.
    static std::shared_ptr<Ability> AbilityOf(const RewardElementBalanceData&);
    /// Finds errors in the balance: wheels without eight positions, positions that can't win, prizes without a picture.
    static std::vector<std::string> FaultsIn(const LuckySpinBalanceData&);
};
