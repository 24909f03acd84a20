/*
 * Finds the template for an item's type and makes a card from it. The type gives a name, the name
 * is looked up among the templates in the game settings, and the match is copied under the parent
 * and built with the item. A type without a template gives nullptr, but a template without a
 * ShopItemView throws.
 */
#include "ui/screens/shop/cards/ShopItemView.h"

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"
#include "meta/shop/InsufficentFlow.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"

// Each name must equal the name of a template's root object exactly, including the space in
// "ShopCardSmall Coins". A type that is missing here gets no card.
const std::map<ShopItemType, std::string> ShopItemView::ShopItemTypeToPrefabNameMap{
    {ShopItemType::Chest, "ShopChestCard"},         {ShopItemType::Coins, "ShopCardSmall Coins"},
    {ShopItemType::Energy, "ShopCardSmall Energy"}, {ShopItemType::Gems, "ShopCardSmall Gems"},
    {ShopItemType::Special, "ShopSpecialCard"},     {ShopItemType::MagicParts, "ShopHeroCardSmall"},
    {ShopItemType::x2_loot, "ShopCardMeta X2"},     {ShopItemType::unlim_energy, "ShopCardMeta Energy"}};

const std::map<Currency, ShopItemType> ShopItemView::CurrencyToShopItemTypeMap{{Currency::Hard, ShopItemType::Gems},
                                                                               {Currency::Soft, ShopItemType::Coins}};

std::shared_ptr<Template> ShopItemView::GetPrefabByType(ShopItemType type) {
    auto name = ShopItemTypeToPrefabNameMap.find(type);
    if (name == ShopItemTypeToPrefabNameMap.end()) return nullptr;
    // Empty entries are skipped, and the first template with the right name wins.
    for (auto& card : Runtime::ConstantGameSettings().gameObjects->shopItemView)
        if (card && card->Root().name == name->second) return card;
    return nullptr;
}

std::optional<ShopCategory> ShopItemView::GetShopCategoryByItemType(ShopItemType type) {
    return InsufficentFlow::GetShopCategoryByItemType(type);
}

ShopItemView* ShopItemView::MakeCard(const ShopItem& item, Object& parent, ShopItemPreviewType previewType) {
    auto prefab = GetPrefabByType(item->Type);
    if (!prefab) return nullptr;
    // The card is built before it learns its preview type, so overrides of SetPreviewType can rely
    // on the item, while the first drawing still uses the default layout.
    auto& card = MakeCard(*prefab, item, parent);
    card.SetPreviewType(previewType);
    return &card;
}

ShopItemView& ShopItemView::MakeCard(const Template& prefab, const ShopItem& item, Object& parent) {
    // Checked on the template before it is copied, so a failure leaves no unfinished object under
    // the parent.
    if (!prefab.Root().Find<ShopItemView>())
        throw Error(prefab.Root().name + " has no ShopItemView, as a card of the shop needs");
    auto& object = prefab.Copy(&parent);
    object.name = item->id;
    auto& card = *object.Find<ShopItemView>();
    card.Build(item);
    return card;
}
