#pragma once

#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/PriceModel.h"
#include "meta/shop/items/RepresentationModel.h"
#include "meta/shop/items/RewardModel.h"
#include "settings/balance/ShopItemBalanceData.h"

/// One item of the catalogue. It exists for the whole run of the game; `AvailableModel.exist` tells whether it is
/// offered.
class ShopItemModelBase {
public:
    ShopItemModelBase(const ShopContext&, ::ShopItemBalanceData&);
    ShopItemModelBase(const ShopItemModelBase&) = delete;

    const std::string id;
    ShopItemType Type;
    ShopCategory Category;
    const ::ShopItemBalanceData& ShopItemBalanceData;
    // Each uses those before it, so the order matters.
    ::AvailableModel AvailableModel;
    ::RepresentationModel RepresentationModel;
    ::RewardModel RewardModel;
    ::PriceModel PriceModel;

    void SetElse(const ::ShopItemBalanceData&);
    void UpdateModelOnCurrentData();
};
using ShopItem = std::shared_ptr<ShopItemModelBase>;
