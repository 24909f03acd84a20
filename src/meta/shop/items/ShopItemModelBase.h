#pragma once

#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/PriceModel.h"
#include "meta/shop/items/RepresentationModel.h"
#include "meta/shop/items/RewardModel.h"
#include "settings/balance/ShopItemBalanceData.h"

/// An item of the shop. It exists as long as the game runs. `AvailableModel.exist` tells whether it is offered now.
class ShopItemModelBase {
public:
    ShopItemModelBase(const ShopContext&, ::ShopItemBalanceData&);
    ShopItemModelBase(const ShopItemModelBase&) = delete;

    const std::string id;
    ShopItemType Type;
    ShopCategory Category;
    const ::ShopItemBalanceData& ShopItemBalanceData;
    // Each model uses those above it, so the order matters.
    ::AvailableModel AvailableModel;
    ::RepresentationModel RepresentationModel;
    ::RewardModel RewardModel;
    ::PriceModel PriceModel;

    void SetElse(const ::ShopItemBalanceData&);
    void UpdateModelOnCurrentData();
};
using ShopItem = std::shared_ptr<ShopItemModelBase>;
