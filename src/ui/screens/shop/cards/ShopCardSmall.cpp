/*
 * Draws the card of a pack with its amount, title, price and colour, and dims it while it loads.
 * The texts, the icon and the loader are checked before use, so a template may leave them out.
 */
#include "ui/screens/shop/cards/ShopCardSmall.h"

#include "engine/ui/Rectangle.h"
#include "meta/shop/items/ShopItemModelBase.h"

static std::string AmountInPack(const ShopItemModelBase& item) {
    switch (item.Type) {
        case ShopItemType::Energy:
            return std::to_string(item.RewardModel.energyAmount);
        case ShopItemType::Gems:
            return std::to_string(item.RewardModel.hardAmount);
        case ShopItemType::Coins:
            return std::to_string(item.RewardModel.softAmount);
        // Other types have no single amount to show, so their text is empty.
        default:
            return {};
    }
}

void ShopCardSmall::Show() {
    auto& looks = config->RepresentationModel;
    if (amountText) amountText->SetValue(AmountInPack(*config));
    if (titleText) titleText->SetValue(looks.title);
    ShowPrice();
    // A colour without a field here, such as Orange, falls back to redBg.
    Paint(cardColor == CardColor::Violet ? violetBg : cardColor == CardColor::Blue ? blueBg : redBg);
    if (icon) icon->icon = looks.icon ? looks.icon : iconSmall;
}

void ShopCardSmall::SetPreviewType(ShopItemPreviewType nextType) {
    ShopCard::SetPreviewType(nextType);
    if (!icon || nextType != ShopItemPreviewType::Minimal) return;
    Rectangle::On(icon->Owner()).SetPosition({0, 0});
    icon->Owner().SetLocalScale(glm::vec3(1.2f));
}

void ShopCardSmall::SetLoading(bool nextLoading) {
    // Without a loader the whole loading look is skipped, including the grey tint and the paler
    // icon.
    if (!loader) return;
    ShopCard::SetLoading(nextLoading);
    GreyOut(nextLoading);
    if (icon) icon->colour.a = nextLoading ? 0.4f : 1;
}
