/*
 * Stores the origin in the shop module, where OnOpenShop() reports it.
 */
#include "meta/shop/SetShopOrigin.h"

#include "core/GameServices.h"
#include "meta/shop/ShopModule.h"

void SetShopOrigin::Set(OpenShopOrigin origin) {
    GameServices::Shop().OpenShopOrigin = origin;
}
