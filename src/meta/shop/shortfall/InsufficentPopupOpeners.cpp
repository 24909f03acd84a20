/*
 * Chooses how to offer a player what he lacks: several items, one item, or a section of the shop.
 * The choice is made when the opener is created, but the openers for items fall back to the shop
 * if they have nothing to offer when they open.
 */
#include "meta/shop/shortfall/InsufficentPopupOpeners.h"

#include "core/GameSceneManager.h"

std::shared_ptr<IInsufficentPopupOpener> InsufficentFlow::GetInsufficentPopupOpener(ShopItemType type, int amount) {
    // With exactly one energy item, the choice goes on to the opener for a single item.
    if (type == ShopItemType::Energy && EnergyShopItems().size() > 1)
        return std::make_shared<BuyCoupleItemsPopupOpener>(type, EnergyShopItems);
    return GetOneItemOpener(type, amount);
}

std::shared_ptr<IInsufficentPopupOpener> InsufficentFlow::GetOneItemOpener(ShopItemType type, int amount) {
    if (auto item = GetSufficentShopItem(type, amount)) return std::make_shared<BuyOneItemPopupOpener>(type, item);
    return std::make_shared<ShopPopupOpener>(type);
}

void ShopPopupOpener::Open(std::function<void()> onClose) {
    if (auto section = InsufficentFlow::GetShopCategoryByItemType(type))
        GameSceneManager::OpenShopPopup(*section, std::move(onClose));
}

void BuyOneItemPopupOpener::Open(std::function<void()> onClose) {
    if (!item) return ShopPopupOpener(type).Open(std::move(onClose));
    GameSceneManager::OpenBuyItemPopup(item, std::move(onClose));
}

void BuyCoupleItemsPopupOpener::Open(std::function<void()> onClose) {
    // The list is fetched again now, because the offered items may have changed since the opener
    // was chosen.
    auto offered = items ? items() : std::vector<ShopItem>();
    if (offered.empty()) return ShopPopupOpener(type).Open(std::move(onClose));
    GameSceneManager::OpenBuyItemPopup(std::move(offered), std::move(onClose));
}
