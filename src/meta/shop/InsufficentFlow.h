#pragma once

#include "meta/shop/items/ShopItemModelBase.h"

class IInsufficentPopupOpener;

/// Finds an offer for a player who has too little energy, coins or gems.
struct InsufficentFlow {
    static std::shared_ptr<IInsufficentPopupOpener> GetInsufficentPopupOpener(ShopItemType, int amount);
    static std::shared_ptr<IInsufficentPopupOpener> GetOneItemOpener(ShopItemType, int amount);

    /// The first item on sale that gives at least `amount`, or nullptr. The player may be unable to pay for it.
    static ShopItem GetSufficentShopItem(ShopItemType, int amount);
    static bool IsShopItemSufficent(ShopItemType, int amount, const ShopItemModelBase&);
    static bool IsShopItemAvailable(const ShopItemModelBase&);
    static std::vector<ShopItem> EnergyShopItems();

    /// The category of the shop that contains items of this type.
    static std::optional<ShopCategory> GetShopCategoryByItemType(ShopItemType);
};
