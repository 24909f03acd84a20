#pragma once

struct ShopContext;
struct ShopItemBalanceData;

/// Throws for errors in an item's record that would make granting it fail after the payment.
void CheckShopItem(const ShopContext&, const ShopItemBalanceData&);
