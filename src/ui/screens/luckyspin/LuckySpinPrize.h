#pragma once

#include <memory>
#include <string>
#include <vector>

class Ability;
class Icon;
struct LuckySpinBalanceData;
struct RewardElementBalanceData;

/// How a reward is shown on the wheel of luck.
struct LuckySpinPrize {
    std::shared_ptr<Icon> icon;  ///< only abilities, receipts, gems, keys and coins have one
    int amount = 0;

    static LuckySpinPrize GetIconAndCount(const RewardElementBalanceData&);
    /// The prize's name for the player; for an ability, its description.
    static std::string NameOf(const RewardElementBalanceData&);
    /// By its file's name, or else by its id; nullptr when the game has none such.
    static std::shared_ptr<Ability> AbilityOf(const RewardElementBalanceData&);
    /// Wheels without eight positions, positions that can't win, prizes without a picture: each with its entry.
    static std::vector<std::string> FaultsIn(const LuckySpinBalanceData&);
};
