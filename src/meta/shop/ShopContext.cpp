/*
 * Searches the shop's shared lists by id, one entry after another. Saved() needs a player state
 * whose `shopData` is set.
 */
#include "meta/shop/ShopContext.h"

#include <algorithm>

#include "settings/balance/ShopItemBalanceData.h"
#include "state/records/PlayerState.h"

ShopData& ShopContext::Saved() const {
    return *playerState.shopData;
}

// Returns nullptr for an unknown id, so callers have to check.
ShopItemBalanceData* ShopContext::FindRecord(const std::string& id) const {
    auto found = std::ranges::find(records, id, &ShopItemBalanceData::id);
    return found == records.end() ? nullptr : *found;
}

bool ShopContext::IsExcluded(const std::string& id) const {
    return std::ranges::find(notExistItems, id) != notExistItems.end();
}
