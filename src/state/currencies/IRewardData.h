#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/data/Type.h"

/// In the order in which a chest shows them.
enum class RewardType { Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys };
NAMES(RewardType, Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys)

class IRewardData;
using RewardList = std::vector<std::shared_ptr<IRewardData>>;

/// One line of a list of rewards: so many coins, a piece of gear, a chest. Lists share their items.
class IRewardData : public std::enable_shared_from_this<IRewardData> {
public:
    virtual ~IRewardData() = default;

    virtual RewardType Type() const = 0;
    /// Adds this reward to the item of the same kind in the list, which changes, or else appends it.
    virtual RewardList& Merge(RewardList& input) {
        input.push_back(shared_from_this());
        return input;
    }
    /// Grants the reward, without a report to analytics.
    virtual void Apply() = 0;
    /// Merge() changes an item of the list: put copies into it to keep the originals.
    virtual std::shared_ptr<IRewardData> Copy() const = 0;
};

/// One reward from a loot box: what is shown, and the function that grants it.
struct LootBoxAction {
    std::shared_ptr<IRewardData> data;
    std::function<void()> Apply;
    bool ApplyClear = false;  ///< the reward was granted; `Apply` does nothing any more
};
