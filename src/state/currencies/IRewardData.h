#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/data/Type.h"

/// The kinds of rewards, in the order in which a chest shows them.
enum class RewardType { Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys };
NAMES(RewardType, Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys)

class IRewardData;
using RewardList = std::vector<std::shared_ptr<IRewardData>>;

/// One reward in a list: an amount of coins, a piece of gear, a chest. Several lists may share it.
class IRewardData : public std::enable_shared_from_this<IRewardData> {
public:
    virtual ~IRewardData() = default;

    virtual RewardType Type() const = 0;
    /// Adds this reward to the list. A reward that is an amount raises the list's amount of the same kind instead, if
    /// there is one.
    virtual RewardList& Merge(RewardList& input) {
        input.push_back(shared_from_this());
        return input;
    }
    /// Grants the reward, without a report to analytics.
    virtual void Apply() = 0;
    /// A copy for lists whose items must not change the original: Merge() changes the items of a list.
    virtual std::shared_ptr<IRewardData> Copy() const = 0;
};

/// One reward from a loot box: what is shown, and the function that grants it.
struct LootBoxAction {
    std::shared_ptr<IRewardData> data;
    std::function<void()> Apply;
    bool ApplyClear = false;  ///< the reward has been granted, and `Apply` does nothing any more
};
