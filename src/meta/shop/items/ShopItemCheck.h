#pragma once

struct ShopContext;
struct ShopItemBalanceData;

/// Throws what is wrong with a record that shall join those of the context: whatever could fail once it is paid for.
void CheckShopItem(const ShopContext&, const ShopItemBalanceData&);
