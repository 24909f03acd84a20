#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/data/Type.h"

/// In the order in which a chest gives them up.
enum class RewardType { Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys };
NAMES(RewardType, Coins, Gems, Energy, Parts, Metaboosts, Preboosters, Receipts, Gears, Chests, Keys)

class IRewardData;
using RewardList = std::vector<std::shared_ptr<IRewardData>>;

/// One line of what the player gets: so many coins, a piece of gear, a chest. Lists share their items.
class IRewardData : public std::enable_shared_from_this<IRewardData> {
public:
    virtual ~IRewardData() = default;

    virtual RewardType Type() const = 0;
    /// Adds itself to the list's item of its kind, which changes, or else joins the list.
    virtual RewardList& Merge(RewardList& input) {
        input.push_back(shared_from_this());
        return input;
    }
    /// Grants it, and reports nothing.
    virtual void Apply() = 0;
    /// For merging without a change to this one.
    virtual std::shared_ptr<IRewardData> Copy() const = 0;
};

/// One thing out of a loot box: what is shown, and what grants it.
struct LootBoxAction {
    std::shared_ptr<IRewardData> data;
    std::function<void()> Apply;
    bool ApplyClear = false;  ///< it was granted already, and `Apply` does nothing any more
};
