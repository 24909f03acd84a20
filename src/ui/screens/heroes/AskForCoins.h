#pragma once

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "engine/world/Component.h"
#include "meta/shop/ShopModule.h"
#include "state/currencies/ResourceSettings.h"

/// 0 or less: he can pay it.
inline int CoinsMissingFor(int price) {
    return ToInt(float(price) - Runtime::ResourceSettings().coins->Value());
}

/// Offers the coins that are missing to raise a hero. `then` comes when the player is back, with them or without,
/// unless who asked has gone meanwhile.
inline void AskForCoins(Component& asking, int missing, std::function<void()> then) {
    GameServices::Instance().shopModule->OpenShopOrigin = OpenShopOrigin::hero_upgrade;
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Coins, missing, [still = Ref<Component>(&asking), then] {
        if (still) then();
    });
}
