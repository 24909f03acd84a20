/*
 * Draws the card of a chest from the first loot box among the item's rewards. Show sets the price,
 * picture and texts, then leaves the background to ShowGround and the button's height to
 * SizeButton. SetPreviewType may come after Show, so it stores the type and sizes the button
 * again.
 */
#include "ui/screens/shop/cards/ShopChestCard.h"

#include "core/Constants.h"
#include "engine/ui/Rectangle.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "settings/catalogue/LootBoxView.h"
#include "state/currencies/ChestsFormatter.h"

void ShopChestCard::Show() {
    // Comes before the check for boxes, so a free item gets its marker even if its list of boxes
    // is empty.
    if (config->PriceModel.currency.Value() == Currency::Free) {
        uiMarker->Id = Constants::TriggerNames::shopGift;
        uiMarker->SetEnabled(true);
    }
    auto& boxes = config->RewardModel.lootboxesModel.lootboxes;
    if (boxes.empty()) return;
    auto& box = boxes.front().LootBox;
    ShowPrice();
    iconContainer->icon = box.view->iconShop;
    if (!config->ShopItemBalanceData.representation.isExtraWide) iconContainer->SetNativeSize();
    titleText->SetValue(ChestsFormatter::GetShopTitle(box.name));
    descriptionText->SetValue(ChestsFormatter::GetDescription(box.name));
    ShowGround(*box.view);
    SizeButton();
}

void ShopChestCard::ShowGround(const LootBoxView& view) {
    auto from = config->RepresentationModel.gradientFrom, to = config->RepresentationModel.gradientTo;
    // The item's own gradient counts only if both ends have some alpha. If one of them is fully
    // transparent, the colours and the picture of the chest's view are used.
    bool hasColours = from.a > 0 && to.a > 0;
    radialGradientAnimation->Owner().SetActive(hasColours);
    if (!hasColours) {
        Paint(Mix(view.startGradientColor, view.endGradientColor, 0.6f));
        bg->picture = view.gradient;
        return;
    }
    bg->colour = from;
    bg->bottom = to;
    radialGradientAnimation->SetColorA(from);
    radialGradientAnimation->SetColorB({to.r, to.g, to.b, 0});  // transparent, so that the glow has no visible corners
}

void ShopChestCard::SizeButton() {
    auto& button = Rectangle::On(btn->Owner());
    // The size is kept before the first change, so repeated calls don't add up: a height of 100
    // becomes 110 in Full each time, not 121 on the second call.
    if (m_startBuyButtonSize == glm::vec2(0)) m_startBuyButtonSize = button.SizeDelta();
    button.SetSizeDelta(m_startBuyButtonSize * glm::vec2(1, previewType == ShopItemPreviewType::Full ? 1.1f : 1));
}

void ShopChestCard::SetPreviewType(ShopItemPreviewType nextType) {
    ShopCard::SetPreviewType(nextType);
    previewType = nextType;
    if (nextType != ShopItemPreviewType::Full) {
        titleText->Owner().SetActive(true);
        descriptionText->Owner().SetActive(false);
        iconContainer->Owner().SetLocalScale(glm::vec3(0.6f));
    }
    if (nextType == ShopItemPreviewType::Minimal) {  // without the button, the picture gets its space
        auto& place = *iconContainer->Owner().Parent();
        Rectangle::On(place).SetPosition({0, -220});
        // The picture's own 0.6 is multiplied by its parent's 1.6, which gives 0.96 in the end.
        // The glow gets the inverse, 0.625, so inside that parent it keeps its size.
        place.SetLocalScale(glm::vec3(1.6f));
        radialGradientAnimation->Owner().SetLocalScale(glm::vec3(1 / 1.6f));
    }
    SizeButton();
}
