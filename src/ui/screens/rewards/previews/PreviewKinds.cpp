/*
 * Fills the reward cards, with one `Build` for each kind of card. Each casts the general item to
 * the class it can show and leaves the card as it is when the cast fails. Where an item lacks
 * optional data, the look from the template stays. Pre-boosters and boosts are drawn by the two
 * free functions at the top, which need no card class and so can serve other views.
 */
#include "ui/screens/rewards/previews/PreviewKinds.h"

#include "meta/rewards/RewardItems.h"
#include "settings/catalogue/GameObjects.h"
#include "state/gear/EquipAbility.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/screens/shop/cards/ShopItemView.h"

void ShowPrebooster(EquipIconWithCounter& icon, const EquipAbility& booster) {
    auto ability = PreboostersTypeParser::Convert(booster.id);
    // An id that converts to no ability gives an empty icon, but the count is still passed on.
    icon.Build(ability ? IconOf(*ability) : nullptr, GearQuality::Common, booster.count, RectRadius::XL);
}

void ShowBoostCard(const ShopItem& boost, Object& holder, float scale) {
    auto* card = ShopItemView::MakeCard(boost, holder, ShopItemPreviewType::Minimal);
    // Returning here leaves "Picture" visible, so the holder still shows something when the shop
    // has no active card for the boost.
    if (!card || !card->Owner().IsActiveSelf()) return;
    card->Owner().SetLocalScale(glm::vec3(scale));
    holder.FindChild("Picture")->SetActive(false);
}

void SimpleResourceRewardPreview::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const SimpleResourceRewardData*>(&data);
    if (!item) return;
    countText->SetValue(std::to_string(item->Value));
    // Each list is searched separately, so a type may have an icon but no border colour, for
    // example; whatever has no entry keeps the template's value.
    if (auto* entry = EntryFor(icons, item->Type())) icon->icon = entry->icon;
    if (auto* entry = EntryFor(bgColors, item->Type())) bg->backgroundColor = entry->color;
    if (auto* entry = EntryFor(fgColors, item->Type())) bg->foregroundColor = entry->color;
    if (auto* entry = EntryFor(borderColors, item->Type())) bg->SetInnerBorderColor(entry->color);
    bg->Build();
}

void PartRewardPreview::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const PartRewardData*>(&data);
    if (!item) return;
    // Without attributes the picture and colours stay as they are, but the count below is still
    // set.
    if (auto* hero = item->attributes) {
        if (preview) preview->icon = hero->preview;
        if (useBg) bg->backgroundColor = bg->foregroundColor = CharacterQualityColor::GetBackgroundColor(hero->Quality);
    }
    bg->Build();
    countText->SetValue(std::to_string(item->Value));
}

void ReceiptRewardPreview::Build(const IRewardData& data) {
    if (auto* item = dynamic_cast<const ReceiptRewardData*>(&data)) icon->Build(item->type, float(item->count), size);
}

void GearRewardPreview::Build(const IRewardData& data) {
    if (auto* item = dynamic_cast<const GearRewardData*>(&data)) icon->Build(item->model, size, false, false, false);
}

void ChestRewardPreview::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const ChestRewardData*>(&data);
    if (!item) return;
    auto& view = *item->model.view;
    // A single chest gets no number; three give "x3".
    countText->SetValue(item->count > 1 ? "x" + std::to_string(item->count) : "");
    preview->icon = view.iconShop;
    bg->backgroundColor = Mix(view.endGradientColor, view.startGradientColor, 0.3f);
    bg->foregroundColor = view.endGradientColor;
    // The border mixes the same two colours as the background but with 0.6 instead of 0.3, which
    // sets it apart from the fill.
    bg->SetInnerBorderColor(Mix(view.endGradientColor, view.startGradientColor, 0.6f));
    bg->Build();
}

void PreboosterRewardPreview::Build(const IRewardData& data) {
    if (auto* item = dynamic_cast<const PreboosterRewardData*>(&data)) ShowPrebooster(*icon, *item->model);
}

void MetaboostRewardPreview::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const MetaboostRewardData*>(&data);
    // Passes this card itself as the holder, so its template needs a child named "Picture". The
    // shop card is scaled to 0.4 to fit in.
    if (item && item->shopConfig) ShowBoostCard(item->shopConfig, Owner(), 0.4f);
}
