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

/// Full: on the tab. Compact: in its smaller sections, or beside others in a popup. Minimal: without its button.
enum class ShopItemPreviewType { Full, Compact, Minimal };

/// What shows one item of the shop: a card, or a popup.
class ShopItemView : public Component {
public:
    virtual void SetLoading(bool /*nextLoading*/) {}
    virtual void Build(const ShopItem& config) = 0;
    virtual void SetPreviewType(ShopItemPreviewType) {}
    virtual void SetPurchased(bool /*nextPurchased*/) {}
    virtual void SetCurrency(Currency) {}
    virtual void SetPrice(const std::string& /*nextPrice*/) {}

    static const std::map<ShopItemType, std::string> ShopItemTypeToPrefabNameMap;
    static const std::map<Currency, ShopItemType> CurrencyToShopItemTypeMap;  ///< what sells it

    static std::shared_ptr<Template> GetPrefabByType(ShopItemType);  ///< or null
    static std::optional<ShopCategory> GetShopCategoryByItemType(ShopItemType);

    /// A card of the item's type, called by the item's id. Nullptr when the type has none.
    static ShopItemView* MakeCard(const ShopItem&, Object& parent, ShopItemPreviewType);
    static ShopItemView& MakeCard(const Template&, const ShopItem&, Object& parent);
};
