#pragma once

#include <optional>

#include "engine/base/Signal.h"
#include "meta/shop/items/ShopReward.h"

class AvailableModel;
struct ShopContext;
struct ShopItemRewardElementBalanceData;
struct ShopItemRewardPiecesBalanceData;

/// What an item gives at present. Random rolls are saved, so that looking at the item again doesn't change them.
class RewardModel : public ShopReward {
public:
    RewardModel(const ShopContext&, const ShopItemBalanceData&, const AvailableModel&);

    std::optional<ShopItemRewardData> shopItemRewardData;  ///< the roll; nothing until the item is offered
    Signal<> OnChanged;                                    ///< the reward has changed: its card must refresh
    int Revision() const { return revision; }              ///< changes with each OnChanged

    void UpdateModel();  ///< does nothing while the item isn't offered
    /// The saved roll or a new one, even if the item isn't offered.
    ShopItemRewardData CurrentRoll() const;

    /// A new roll, which isn't saved.
    static ShopItemRewardData CreateReward(const ShopContext&, const ShopItemBalanceData&);
    static ShopItemRewardData CreateRewardAndSaveIfNeed(const ShopContext&, const ShopItemBalanceData&);
    /// For an item whose price depends on its roll: false while the roll is worth less than one gem, as the lagging
    /// hero lacks nothing. The first roll with a price is kept.
    static bool RollSomethingToPayFor(const ShopContext&, const ShopItemBalanceData&);
    static bool IsRandomItem(const ShopItemBalanceData&);
    static bool IsRandomItem(const ShopItemRewardElementBalanceData&);
    static bool IsRandomItem(const ShopItemRewardPiecesBalanceData&);
    /// Excludes `amountTo`, unless both ends are equal.
    static int RollCount(const ShopItemRewardElementBalanceData&);
    static PiecesModel RollPiecesModel(const ShopContext&, const ShopItemRewardPiecesBalanceData&);
    static std::string RollTargetHero(const ShopContext&, const ShopItemRewardPiecesBalanceData&);

private:
    const ShopContext& context;
    const ShopItemBalanceData& record;
    const AvailableModel& available;
    int revision = 0;
};
