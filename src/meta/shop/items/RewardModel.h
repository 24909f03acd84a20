#pragma once

#include <optional>

#include "engine/base/Signal.h"
#include "meta/shop/items/ShopReward.h"

class AvailableModel;
struct ShopContext;
struct ShopItemRewardElementBalanceData;
struct ShopItemRewardPiecesBalanceData;

/// What an item gives at the moment. A roll that is left to chance is saved, so that looking again doesn't change it.
class RewardModel : public ShopReward {
public:
    RewardModel(const ShopContext&, const ShopItemBalanceData&, const AvailableModel&);

    std::optional<ShopItemRewardData> shopItemRewardData;  ///< the roll; none until the item has existed
    Signal<> OnChanged;                                    ///< it gives something else now: a card shows itself anew
    int Revision() const { return revision; }              ///< another number after each such change

    void UpdateModel();  ///< does nothing while the item doesn't exist
    /// The saved roll or a new one, whether the item exists or not.
    ShopItemRewardData CurrentRoll() const;

    /// A new roll, of which nothing is saved.
    static ShopItemRewardData CreateReward(const ShopContext&, const ShopItemBalanceData&);
    static ShopItemRewardData CreateRewardAndSaveIfNeed(const ShopContext&, const ShopItemBalanceData&);
    /// False for an item that is priced by its roll, as long as that is worth no gem: the hero who lags lacks nothing.
    /// The first roll that has a price is the one that is kept.
    static bool RollSomethingToPayFor(const ShopContext&, const ShopItemBalanceData&);
    static bool IsRandomItem(const ShopItemBalanceData&);
    static bool IsRandomItem(const ShopItemRewardElementBalanceData&);
    static bool IsRandomItem(const ShopItemRewardPiecesBalanceData&);
    /// Below `amountTo`, unless both ends are the same.
    static int RollCount(const ShopItemRewardElementBalanceData&);
    static PiecesModel RollPiecesModel(const ShopContext&, const ShopItemRewardPiecesBalanceData&);
    static std::string RollTargetHero(const ShopContext&, const ShopItemRewardPiecesBalanceData&);

private:
    const ShopContext& context;
    const ShopItemBalanceData& record;
    const AvailableModel& available;
    int revision = 0;
};
