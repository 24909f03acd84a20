/*
 * Opens the shop at the category that the player lacks and, after a short wait, tells him what is
 * missing. The callback is stored before the shop moves to its section, and closing hands control
 * back through it.
 */
#include "ui/screens/shop/shortfall/ShopPopup.h"

#include "core/GameSceneManager.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Refusal.h"

void GameSceneManager::OpenShopPopup(ShopCategory category, Callback onCloseCallback) {
    OpenPopup<ShopPopup>("ShopPopup", [&](auto& popup) {
        popup.onCloseCallback = std::move(onCloseCallback);
        popup.OpenShopAtCategory(category);
    });
}

void ShopPopup::OpenShopAtCategory(ShopCategory category) {
    // The category's number serves as the section's index, so both orders must agree.
    shop->AnimateToSectionInstant(int(category));
    Run(ShowMissingResource(category));
}

Routine ShopPopup::ShowMissingResource(ShopCategory category) {
    co_await RealSeconds(0.3);
    std::string what = category == ShopCategory::Gems    ? "gems"
                       : category == ShopCategory::Coins ? "coins"
                                                         : "resources";
    ShowRefusal("Not enough " + what);
}

void ShopPopup::HandleClose() {
    if (shop->IsBuying()) return;  // an ad may cover this popup, which still gets key presses
    // Emptied before the call, so a second close can't run it again.
    if (auto onClose = std::exchange(onCloseCallback, {})) onClose();
    GameSceneManager::ClosePopupByName("ShopPopup");
}
