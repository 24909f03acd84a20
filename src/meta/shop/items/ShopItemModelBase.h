#pragma once

#include "meta/shop/items/AvailableModel.h"
#include "meta/shop/items/PriceModel.h"
#include "meta/shop/items/RepresentationModel.h"
#include "meta/shop/items/RewardModel.h"
#include "settings/balance/ShopItemBalanceData.h"

/// One thing of the catalogue. It stays there for the whole run; `AvailableModel.exist` tells whether it is on offer.
class ShopItemModelBase {
public:
    ShopItemModelBase(const ShopContext&, ::ShopItemBalanceData&);
    ShopItemModelBase(const ShopItemModelBase&) = delete;

    const std::string id;
    ShopItemType Type;
    ShopCategory Category;
    const ::ShopItemBalanceData& ShopItemBalanceData;
    // Each leans on those before it.
    ::AvailableModel AvailableModel;
    ::RepresentationModel RepresentationModel;
    ::RewardModel RewardModel;
    ::PriceModel PriceModel;

    void SetElse(const ::ShopItemBalanceData&);
    void UpdateModelOnCurrentData();
};
using ShopItem = std::shared_ptr<ShopItemModelBase>;
