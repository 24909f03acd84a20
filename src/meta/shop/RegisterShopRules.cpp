/*
 * Adds the types SetShopOrigin and TestStoreSheet to the given `Types`.
 */
#include "meta/shop/RegisterShopRules.h"

#include "engine/world/Types.h"
#include "meta/shop/SetShopOrigin.h"
#include "meta/shop/store/TestStoreSheet.h"

void RegisterShopRules(Types& types) {
    types.Add<SetShopOrigin>();
    types.Add<TestStoreSheet>();
}
