/*
 * Picks shop items for a player who has run out of something. The search walks the shop's list and
 * accepts an item if its reward is large enough and it can be offered now. The list of energy
 * offers combines the second test with a check of the category.
 */
#include "meta/shop/InsufficentFlow.h"

#include "core/GameServices.h"
#include "meta/shop/ShopModule.h"

ShopItem InsufficentFlow::GetSufficentShopItem(ShopItemType type, int amount) {
    // The shop's order decides, not the closest fit: if packs of 100 and 60 come in this order, a
    // need of 50 gets the 100.
    for (auto& item : GameServices::Shop().GetShopItems())
        if (IsShopItemSufficent(type, amount, *item) && IsShopItemAvailable(*item)) return item;
    return nullptr;
}

bool InsufficentFlow::IsShopItemSufficent(ShopItemType type, int amount, const ShopItemModelBase& item) {
    auto& reward = item.RewardModel;
    return (type == ShopItemType::Energy && reward.energyAmount >= amount) ||
           (type == ShopItemType::Coins && reward.softAmount >= amount) ||
           (type == ShopItemType::Gems && reward.hardAmount >= amount);
}

bool InsufficentFlow::IsShopItemAvailable(const ShopItemModelBase& item) {
    auto& available = item.AvailableModel;
    auto currency = item.PriceModel.currency.Value();
    bool isPack =
        item.Type == ShopItemType::Energy || item.Type == ShopItemType::Coins || item.Type == ShopItemType::Gems;
    // `canBuy` is only required of items paid by watching an ad, so a pack that the player can't
    // afford still passes. Free items don't.
    return isPack && available.exist.Value() && !available.purchased.Value() && currency != Currency::Free &&
           (currency != Currency::Adv || available.canBuy.Value());
}

std::vector<ShopItem> InsufficentFlow::EnergyShopItems() {
    auto items = GameServices::Shop().GetShopItems();
    std::erase_if(items,
                  [](auto& item) { return item->Category != ShopCategory::Energy || !IsShopItemAvailable(*item); });
    return items;
}

std::optional<ShopCategory> InsufficentFlow::GetShopCategoryByItemType(ShopItemType type) {
    static const std::pair<ShopItemType, ShopCategory> ShopItemTypeToCategoryMap[] = {
        {ShopItemType::Chest, ShopCategory::Chests},          {ShopItemType::Coins, ShopCategory::Coins},
        {ShopItemType::Energy, ShopCategory::Energy},         {ShopItemType::Gems, ShopCategory::Gems},
        {ShopItemType::Special, ShopCategory::SpecialOffers}, {ShopItemType::unlim_energy, ShopCategory::Cinema},
        {ShopItemType::x2_loot, ShopCategory::Cinema}};
    for (auto [sold, section] : ShopItemTypeToCategoryMap)
        if (sold == type) return section;
    // Types that have no entry in the table end here.
    return {};
}
