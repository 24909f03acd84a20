#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/Currency.h"

class ShopItemModelBase;
using ShopItem = std::shared_ptr<ShopItemModelBase>;

/// Where a card is shown. Full: on the shop's tab. Compact: in the tab's smaller sections, or beside other cards in a
/// popup. Minimal: anywhere else, without its button.
enum class ShopItemPreviewType { Full, Compact, Minimal };

/// Shows one item of the shop: the base of cards and popups.
class ShopItemView : public Component {
public:
    virtual void SetLoading(bool /*nextLoading*/) {}
    virtual void Build(const ShopItem& config) = 0;
    virtual void SetPreviewType(ShopItemPreviewType) {}
    virtual void SetPurchased(bool /*nextPurchased*/) {}
    virtual void SetCurrency(Currency) {}
    virtual void SetPrice(const std::string& /*nextPrice*/) {}

    static const std::map<ShopItemType, std::string> ShopItemTypeToPrefabNameMap;
    /// The type of the items that contain each currency, to offer one to a player who lacks it.
    static const std::map<Currency, ShopItemType> CurrencyToShopItemTypeMap;

    static std::shared_ptr<Template> GetPrefabByType(ShopItemType);  ///< returns nullptr if the type has no template
    static std::optional<ShopCategory> GetShopCategoryByItemType(ShopItemType);

    /// Creates a card for the item's type, named after the item's id. Returns nullptr if the type has none.
    static ShopItemView* MakeCard(const ShopItem&, Object& parent, ShopItemPreviewType);
    static ShopItemView& MakeCard(const Template&, const ShopItem&, Object& parent);
};
