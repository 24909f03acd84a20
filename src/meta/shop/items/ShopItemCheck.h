#pragma once

struct ShopContext;
struct ShopItemBalanceData;

/// Throws if the item's record has errors because of which it couldn't be granted after the payment.
void CheckShopItem(const ShopContext&, const ShopItemBalanceData&);
