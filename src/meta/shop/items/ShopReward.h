#pragma once

#include <functional>
#include <string>
#include <vector>

#include "state/currencies/IRewardData.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "state/records/ShopData.h"

struct ShopItemBalanceData;
struct ShopItemLootBoxesPointerBalanceData;
struct ShopItemRewardBalanceData;

struct PiecesModel {
    std::string targetHeroName;  ///< empty if there was no suitable hero
    int piecesAmount = 0;

    bool hasPieces() const { return piecesAmount > 0; }
};

struct LootBoxAndActions {
    ::LootBox LootBox;
    std::vector<LootBoxAction> LootBoxActions;
    int DisplayedCount = 1;
};

/// The chests of a reward, and the content that was rolled for each of them.
class LootboxesModel {
public:
    std::vector<LootBoxAndActions> lootboxes;

    LootboxesModel() = default;
    explicit LootboxesModel(const ShopItemRewardBalanceData&);
    void UpdateOnCurrentData();  ///< rolls new content

    /// The chest to which the pointer refers. If the pointer is dynamic, returns the variant for the player's progress.
    static const LootBox& BoxOf(const ShopItemLootBoxesPointerBalanceData&);

private:
    const ShopItemRewardBalanceData* reward = nullptr;
};

struct PreBustersModel {
    std::vector<std::string> preBoosters;  ///< an id is listed once for each use

    PreBustersModel() = default;
    explicit PreBustersModel(const ShopItemBalanceData&);
};

/// Everything that the player gets by one purchase.
struct ShopReward {
    int softAmount = 0, hardAmount = 0, energyAmount = 0;
    std::vector<std::string> metaboostIds;
    std::vector<GearShopData> gears;
    std::vector<ReceiptShopData> receipts;
    PiecesModel piecesModel;
    LootboxesModel lootboxesModel;
    PreBustersModel preBustersModel;

    ShopReward() = default;
    /// Rolls the content of the chests. Throws if the balance has errors in one of them.
    ShopReward(const ShopItemBalanceData&, const ShopItemRewardData& roll);
};
