#pragma once

#include <optional>

#include "engine/base/Signal.h"
#include "meta/shop/items/ShopReward.h"

class AvailableModel;
struct ShopContext;
struct ShopItemRewardElementBalanceData;
struct ShopItemRewardPiecesBalanceData;

/// The current reward of an item. Random results are saved, so that they don't change when the
/// player looks at the item again.
class RewardModel : public ShopReward {
public:
    RewardModel(const ShopContext&, const ShopItemBalanceData&, const AvailableModel&);

    /// Result of the random choices; empty until the item is offered.
    std::optional<ShopItemRewardData> shopItemRewardData;
    /// Raised when the reward has changed, so that its view is updated.
    Signal<> OnChanged;
    int Revision() const { return revision; }  ///< a number that changes each time when OnChanged is raised

    void UpdateModel();  ///< does nothing while the item isn't offered
    /// Returns the saved roll or, if there is none, a new one, even if the item isn't offered.
    ShopItemRewardData CurrentRoll() const;

    /// Creates a new roll, and doesn't save it.
    static ShopItemRewardData CreateReward(const ShopContext&, const ShopItemBalanceData&);
    static ShopItemRewardData CreateRewardAndSaveIfNeed(const ShopContext&, const ShopItemBalanceData&);
    /// Returns false if the item's price depends on the reward, and that is worth less than one gem: the lagging hero
    /// then needs nothing. Otherwise keeps the roll.
    static bool RollSomethingToPayFor(const ShopContext&, const ShopItemBalanceData&);
    /// Whether the hero can't use parts any more.
    static bool HasLastRank(const std::string& hero);
    static bool IsRandomItem(const ShopItemBalanceData&);
    static bool IsRandomItem(const ShopItemRewardElementBalanceData&);
    static bool IsRandomItem(const ShopItemRewardPiecesBalanceData&);
    /// The result is less than `amountTo`, unless both limits are equal.
    static int RollCount(const ShopItemRewardElementBalanceData&);
    static PiecesModel RollPiecesModel(const ShopContext&, const ShopItemRewardPiecesBalanceData&);
    static std::string RollTargetHero(const ShopContext&, const ShopItemRewardPiecesBalanceData&);

private:
    const ShopContext& context;
    const ShopItemBalanceData& record;
    const AvailableModel& available;
    int revision = 0;
};
