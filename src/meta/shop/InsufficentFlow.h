#pragma once

#include "meta/shop/items/ShopItemModelBase.h"

class IInsufficentPopupOpener;

/// Finds what the shop can offer a player who lacks energy, coins or gems.
struct InsufficentFlow {
    static std::shared_ptr<IInsufficentPopupOpener> GetInsufficentPopupOpener(ShopItemType, int amount);
    static std::shared_ptr<IInsufficentPopupOpener> GetOneItemOpener(ShopItemType, int amount);

    /// The first of the catalogue that is enough and can be had, or null.
    static ShopItem GetSufficentShopItem(ShopItemType, int amount);
    static bool IsShopItemSufficent(ShopItemType, int amount, const ShopItemModelBase&);
    static bool IsShopItemAvailable(const ShopItemModelBase&);
    static std::vector<ShopItem> EnergyShopItems();

    /// The section that sells such things.
    static std::optional<ShopCategory> GetShopCategoryByItemType(ShopItemType);
};
