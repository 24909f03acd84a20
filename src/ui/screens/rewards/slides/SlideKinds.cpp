#include "ui/screens/rewards/slides/SlideKinds.h"

#include <fmt/format.h>

#include <cmath>

#include "abilities/AbilityTexts.h"
#include "core/Runtime.h"
#include "engine/text/Terms.h"
#include "meta/rewards/RewardItems.h"
#include "meta/shop/ShopFormatter.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"
#include "state/gear/EquipAbility.h"
#include "state/gear/EquipGear.h"
#include "ui/screens/rewards/previews/PreviewKinds.h"

// ---- coins, gems, energy, keys

void SimpleResourceRewardSlide::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const SimpleResourceRewardData*>(&data);
    if (!item) return;
    type = item->Type();
    countText->SetValue(std::to_string(item->Value));
    if (auto* entry = EntryFor(icons, type)) icon->icon = entry->icon;
    if (auto* entry = EntryFor(titleKeys, type)) titleText->SetTerm(entry->key.key);
    background->backgroundColor = BackgroundColor();
    background->foregroundColor = ForegroundColor();
    background->Build();
}

Colour SimpleResourceRewardSlide::ColorIn(const std::vector<ColorByRewardType>& colors) const {
    auto* entry = EntryFor(colors, type);
    return entry ? entry->color : Colour{0, 0, 0};
}

Sequence SimpleResourceRewardSlide::AnimateIn() {
    auto appearing = BaseRewardSlide::AnimateIn();
    if (auto* entry = EntryFor(sounds, type)) Runtime::SoundsManager().UI.PlayLootBoxSound(entry->sound);
    return appearing;
}

// ---- gear

void GearRewardSlide::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const GearRewardData*>(&data);
    if (!item) return;
    auto [quality, level, slot] = item->model->properties;
    nameText->SetTerm(item->model->gear->nameKey);
    levelText->SetValue(fmt::format("{} {}", Engine::Terms().Find("world.level"), level));
    qualityText->SetTerm(EquipGear::GetQualityTranslationKey(quality));
    qualityText->colour = Runtime::ConstantGameSettings().palette.GetTextColorByRarity(quality);
    icon->Build(item->model, GearItemSize::L, false, false, false);
}

Sequence GearRewardSlide::AnimateIn() {
    if (auto& model = icon->Model()) {
        Runtime::SoundsManager().UI.PlayGearSelect(model->gear->type);
        if (model->properties.quality == GearQuality::Epic) Runtime::SoundsManager().UI.PlayEpicGearReward();
    }
    return BaseRewardSlide::AnimateIn();
}

// ---- receipts

void ReceiptRewardSlide::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const ReceiptRewardData*>(&data);
    if (!item) return;
    icon->Build(item->type, float(item->count), RectRadius::XL);
    nameText->SetTerm(EquipGear::ReceiptName(item->type));
}

Sequence ReceiptRewardSlide::AnimateIn() {
    Runtime::SoundsManager().UI.PlayScrollSelect();
    return BaseRewardSlide::AnimateIn();
}

// ---- boosts

void PreboosterRewardSlide::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const PreboosterRewardData*>(&data);
    if (!item) return;
    nameText->SetValue(GetAbilityTitle(item->model->id));
    descriptionText->SetValue(GetAbilityDescription(item->model->id));
    ShowPrebooster(*icon, *item->model);
}

Sequence PreboosterRewardSlide::AnimateIn() {
    Runtime::SoundsManager().UI.PlayLootBoxSound(LootBoxSoundItem::GearScreen);
    return BaseRewardSlide::AnimateIn();
}

void MetaboostRewardSlide::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const MetaboostRewardData*>(&data);
    if (!item) return;
    double tenthsOfHours = std::nearbyint(item->settings.durationMs / 360'000);
    durationText->SetTerm("shop.boosts.lastsfor", {fmt::format("{}", tenthsOfHours / 10)});
    if (!item->shopConfig) return;
    descriptionText->SetValue(ShopFormatter::GetDescription(std::string(NameOf(item->shopConfig->Type))));
    ShowBoostCard(item->shopConfig, *cardContainer, 1);
}

Sequence MetaboostRewardSlide::AnimateIn() {
    Runtime::SoundsManager().UI.PlayLootBoxSound(LootBoxSoundItem::GearScreen);
    return BaseRewardSlide::AnimateIn();
}
