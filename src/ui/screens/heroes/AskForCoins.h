#pragma once

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "engine/world/Component.h"
#include "meta/shop/ShopModule.h"
#include "state/currencies/ResourceSettings.h"

/// The number of coins that the player lacks to pay the price; 0 or less if there are enough.
inline int CoinsMissingFor(int price) {
    return ToInt(float(price) - Runtime::ResourceSettings().coins->Value());
}

/// Offers the player the missing coins for raising a hero. `then` is called when the offer closes, whether the player
/// has bought coins or not, unless `asking` was destroyed.
inline void AskForCoins(Component& asking, int missing, std::function<void()> then) {
    GameServices::Shop().OpenShopOrigin = OpenShopOrigin::hero_upgrade;
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Coins, missing, [still = Ref<Component>(&asking), then] {
        if (still) then();
    });
}
