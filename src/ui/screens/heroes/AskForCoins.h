#pragma once

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "engine/world/Component.h"
#include "meta/shop/ShopModule.h"
#include "state/currencies/ResourceSettings.h"

/// How many coins the player lacks to pay the price; 0 or less if he can.
inline int CoinsMissingFor(int price) {
    return ToInt(float(price) - Runtime::ResourceSettings().coins->Value());
}

/// Offers the missing coins for raising a hero. `then` is called when the player returns, whether he got them or not,
/// unless `asking` was destroyed.
inline void AskForCoins(Component& asking, int missing, std::function<void()> then) {
    GameServices::Shop().OpenShopOrigin = OpenShopOrigin::hero_upgrade;
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Coins, missing, [still = Ref<Component>(&asking), then] {
        if (still) then();
    });
}
