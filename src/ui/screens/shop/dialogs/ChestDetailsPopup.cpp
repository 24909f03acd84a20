/*
 * Opens and fills the popup that lists a chest's content, either for a shop item with a price or
 * for a loot box alone, without the buy button. Both ways meet in DisplayValues, which gets the
 * amounts from ContentOf, multiplies them and hides the lines of what the chest lacks. The buy
 * button runs the callback that the opening function stored.
 */
#include "ui/screens/shop/dialogs/ChestDetailsPopup.h"

#include <fmt/format.h>

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "state/currencies/ChestsFormatter.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/shop/cards/PriceTag.h"

void GameSceneManager::OpenChestPopup(ShopItem item, Callback purchaseCallback) {
    OpenPopup<ChestDetailsPopup>("ChestDetails", [&](auto& popup) {
        popup.Build(item);
        popup.AnimateOpen();
        popup.purchaseCallback = std::move(purchaseCallback);
    });
}

void GameSceneManager::OpenChestPopup(const LootBox& box) {
    OpenPopup<ChestDetailsPopup>("ChestDetails", [&](auto& popup) {
        popup.BuildPreview(box);
        popup.AnimateOpen();
    });
}

void ChestDetailsPopup::OnCreate() {
    ShopDialog::OnCreate();
    button->onClick.Subscribe([this] { Purchase(); });
}

void ChestDetailsPopup::Build(const ShopItem& item) {
    auto& boxes = item->RewardModel.lootboxesModel.lootboxes;
    // An item without boxes leaves the texts and the price as the template has them.
    if (boxes.empty()) return;
    DisplayValues(boxes.front().LootBox);
    PriceTag::Show(*price, item);
}

void ChestDetailsPopup::BuildPreview(const LootBox& box) {
    buttonContainer->SetActive(false);
    DisplayValues(box);
}

std::string ChestDetailsPopup::CountText(float min, float max) {
    // The ends are compared as whole numbers, so if they differ only by what ToInt drops, max
    // alone is shown.
    return ToInt(min) == ToInt(max) ? fmt::format("{}", max) : fmt::format("{} - {}", min, max);
}

/// The settings that describe a chest's content, and how often it contains that: a chest may contain the content of
/// another chest several times.
static std::pair<const LootBoxSettings&, float> ContentOf(const LootBox& box) {
    auto& link = box.settings.overrideContentLink;
    auto& known = Runtime::UnconventionalResources();
    // Without a usable link the box describes itself, once. A link is followed a single step: if
    // the linked chest has a link too, it isn't looked at. The result refers to existing settings
    // and must not outlive them.
    if (link.count < 1 || !known.ContainsLootBox(link.lootboxId)) return {box.settings, 1.f};
    return {known.ByName(link.lootboxId).settings, float(link.count)};
}

void ChestDetailsPopup::DisplayValues(const LootBox& box) {
    titleText->SetValue(ChestsFormatter::GetShopOpenedTitle(box.name));
    iconContainer->icon = box.view->iconShopOpened;
    iconContainer->SetNativeSize();

    auto line = [](Object& container, Text& value, bool isShown, std::string text) {
        container.SetActive(isShown);
        value.SetValue(std::move(text));
    };
    auto [holds, times] = ContentOf(box);
    // The range for one character is multiplied by the number of characters and by the number of
    // chests: 2 characters in a chest that counts 3 times make 6, so a range of 10 to 20 becomes
    // "60 - 120".
    float heroes = holds.partsCharactersCount * times;
    auto range = [](const RangeProperty& one, float count) { return CountText(one.min * count, one.max * count); };
    line(*tokensContainer, *tokensValue, heroes > 0, range(holds.characterRange, heroes));
    // The upper end decides whether a line is shown, so a range that starts at 0 still appears.
    line(*coinsContainer, *coinsValue, holds.coins.max > 0, range(holds.coins, times));
    line(*energyContainer, *energyValue, holds.energy.max > 0, range(holds.energy, times));
    line(*equipContainer, *equipValue, holds.gearAmount > 0, ChestsFormatter::GetGearDescription(box.name));
}

void ChestDetailsPopup::AnimateOpen() {
    auto opening = Opening(0, {buttonContainer.Get()});
    // These pulses come after the opening's own steps, one icon after another.
    for (auto& icon : {tokensIcon, coinsIcon, energyIcon}) AppendPulse(opening, *icon, 1.3f);
}
