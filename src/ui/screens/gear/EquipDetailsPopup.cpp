/*
 * Fills a popup with the details of one piece of gear and lets the player toggle or upgrade it.
 * Build() must come first, since the other steps read the gear it stores. An upgrade is applied to
 * the gear here and then reported, whereas equipping is left entirely to the OnToggle callback.
 * Opening and closing share one sequence, so that starting either stops the other.
 */
#include "ui/screens/gear/EquipDetailsPopup.h"

#include <fmt/format.h>

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/buttons/ButtonWarning.h"
#include "ui/widgets/texts/Capitals.h"

void GameSceneManager::OpenEquipDetailsPopup(std::shared_ptr<EquipGear> item, std::function<void(EquipGear&)> onToggle,
                                             std::function<void(EquipGear&)> onUpgrade) {
    OpenPopup<EquipDetailsPopup>("EquipDetails", [&](EquipDetailsPopup& popup) {
        // Building precedes the animation, whose callback reads the gear.
        popup.Build(item);
        popup.OnToggle = onToggle;
        popup.OnUpgradeEquip = onUpgrade;
        popup.AnimateOpen();
    });
}

void EquipDetailsPopup::OnCreate() {
    // The gear shown belongs to the state that has been replaced, so the popup closes and doesn't
    // try to refresh.
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { HandleClose(); });
}

// ---- filling the popup

void EquipDetailsPopup::Build(GearItem::Gear gear) {
    model = std::move(gear);
    ShowTexts();
    ShowPrice();
    ShowEffects();
    icon->Build(model, GearItemSize::L, false, false, false);
    receiptIcon->Build(model->gear->type, 0, RectRadius::S);
    auto& palette = Runtime::ConstantGameSettings().palette;
    popupBackdrop->SetMainColor(palette.GetDepthColorByRarity(model->properties.quality));
    popupBackdrop->SetGlowColor(palette.GetColorByRarity(model->properties.quality));
    upgradeButton->interactable = model->CanUpgrade();
}

void EquipDetailsPopup::ShowTexts() {
    auto& terms = Engine::Terms();
    auto [quality, level, slot] = model->properties;
    title->SetText(terms.FindOrSame(model->gear->nameKey));
    levelTitle->SetText(fmt::format("{} {}/{}", Capitals(terms.Find("world.level")), level, model->MaxLevel()));
    rareTitle->SetText(terms.Find(EquipGear::GetQualityTranslationKey(quality)));
    rareTitle->SetColor(Runtime::ConstantGameSettings().palette.GetTextColorByRarity(quality));
    equipButtonText->SetTerm(model->IsDressed() ? "equip.unequip" : "equip.equip");
}

// At the level cap both the upgrade button and the receipts are hidden, whatever the amounts are.
void EquipDetailsPopup::ShowPrice() {
    int coins = model->SoftAmountToNextLevel(), receipts = model->SpecialAmountToNextLevel();
    bool isBelowCap = model->properties.level < model->MaxLevel();
    auto& button = upgradeButton->Owner();
    button.SetActive(isBelowCap);
    // The warning is about coins alone, while the saturation below follows CanUpgrade(). A button
    // can therefore be pale without a warning.
    button.Find<ButtonWarning>()->SetIsWarning(Runtime::ResourceSettings().coins->Value() < float(coins));
    button.Find<EffectGroup>()->saturation = model->CanUpgrade() ? 1 : 0.45f;
    upgradeButtonCost->SetTerm(std::to_string(coins));

    float owned = Runtime::EquipData().Receipts(model->gear->type).Value();
    // Upgrades that need no receipts don't show the block.
    receiptBlock->SetActive(receipts >= 1 && isBelowCap);
    receiptName->SetValue(Engine::Terms().Find(EquipGear::ReceiptName(model->gear->type)));
    receiptCount->SetValue(fmt::format("{}/{}", owned, receipts));
    // With 3 receipts owned and 5 needed the count takes the warning colour. With exactly 5 it has
    // the normal one.
    receiptCount->colour = owned >= float(receipts) ? Colour() : Runtime::ConstantGameSettings().palette.warningColor;
}

/// Lists the effects up to the first one that the gear doesn't have yet.
void EquipDetailsPopup::ShowEffects() {
    auto [quality, level, slot] = model->properties;
    std::size_t index = 0;
    for (auto& effect : model->gear->modificators) {
        // The row shows the present value and the gain of the next level: 50 now and 65 next are
        // shown as 50 with 15 added.
        float current = effect.Value(quality, level), next = effect.Value(quality, WrappingSum(level, 1));
        auto description = effect.GetDescription(quality, level);
        // Returns instead of skipping, so effects after the first missing one aren't listed
        // either. The small threshold treats a float that is nearly zero as zero.
        if (description.empty() || std::abs(current) < 0.0001f) return;
        // Rows are reused by index, so repeated calls overwrite them. A copy is made only when an
        // upgrade or the first filling needs one more row than there is.
        if (index == statModifierTextList.size())
            statModifierTextList.push_back(descriptionFab->Copy(descriptionPanel.Get()).Find<StatModifierText>());
        statModifierTextList[index]->SetValues(
            current, next > 0 ? next - current : 0, Engine::Terms().Find(description),
            effect.StatType() == ModificatorStatType::Percent, model->CanUpgrade(), int(index));
        ++index;
    }
}

void EquipDetailsPopup::TestText() {
    auto& line = *descriptionFab->Copy(descriptionPanel.Get()).Find<StatModifierText>();
    line.SetValues(50, 15, "test", false, true, 0);
    line.AnimateStatAdd();
}

// ---- opening and closing

Sequence EquipDetailsPopup::AnimateOpen() {
    // The picture takes as long to draw for the first time as the rest of the popup. To spread this over two frames, it
    // appears a moment after the card, which is still faint then.
    auto& showcase = Rectangle::On(*icon->Owner().Parent());
    showcase.motion.opacity = 0;
    // This tween isn't part of activeSequence, so killing the sequence doesn't stop it.
    TweenTo(showcase, showcase.motion.opacity, 1, 0.05f).Delay(0.04f);
    activeSequence.Kill();
    return activeSequence = Sequence(*this)
                                .Append(OpacityTo(*background, 1, 0.1f).From(0))
                                .Join(OpacityTo(*cardCanvas, 1, 0.2f).From(0))
                                .Join(SlideTo(*cardRect, 1, 0, 0.2f).From(30))
                                .Call([this] {
                                    // IsNew() has to be asked before SetSeen(), or the sound for
                                    // new gear would be lost.
                                    if (model->IsNew()) Runtime::SoundsManager().UI.PlayNewGearOpen();
                                    model->SetSeen();
                                });
}

Sequence EquipDetailsPopup::AnimateClose() {
    activeSequence.Kill();
    // Jumps to the end of the shake and doesn't cut it off, so the card isn't left displaced.
    trembling.Complete();
    return activeSequence = Sequence(*this)
                                .Append(OpacityTo(*background, 0, 0.2f))
                                .Join(OpacityTo(*cardCanvas, 0, 0.1f))
                                .Join(SlideTo(*cardRect, 1, 30, 0.1f));
}

// May be called several times, for example by a tap and by a replaced state. Only the first call
// starts the closing animation, and the popup goes away after it.
void EquipDetailsPopup::HandleClose() {
    if (auto& popup = *Owner().Find<Popup>(); !popup.IsClosing()) popup.CloseAfter(AnimateClose());
}

void EquipDetailsPopup::HandleToggle() {
    // The buttons are still there during the closing animation. A second tap would undo the toggle
    // just made.
    if (Owner().Find<Popup>()->IsClosing()) return;
    if (OnToggle) OnToggle(*model);
    HandleClose();
}

// ---- upgrading the gear

Routine EquipDetailsPopup::Upgrade() {
    // The button is blocked until the routine ends 1.2 seconds later, so quick taps can't buy
    // several levels at once. It then becomes pressable again only if another upgrade is possible.
    upgradeButton->interactable = false;
    // The level changes before the callback and the Show methods run, as they have to see the new
    // values.
    model->UpgradeToNextLevel();
    if (OnUpgradeEquip) OnUpgradeEquip(*model);
    Runtime::SoundsManager().UI.PlayGearUpgrade();
    AnimateUpgrade();
    ShowTexts();
    ShowPrice();
    ShowEffects();
    co_await RealSeconds(1.2);
    upgradeButton->interactable = model->CanUpgrade();
}

void EquipDetailsPopup::AnimateUpgrade() {
    // The slight dip of the card, to 0.99 and back to 1, is started by the icon's animation
    // through this callback and not at once.
    icon->Animate([this] {
        Sequence(*this)
            .Append(ScaleTo(cardRect->Owner(), 0.99f, 0.2f).Ease(Ease::InBack))
            .Append(ScaleTo(cardRect->Owner(), 1, 0.2f).Ease(Ease::OutBack));
    });
    Colour quality = Runtime::ConstantGameSettings().palette.GetColorByRarity(model->properties.quality);
    backUpgradeFx->colours = backUpgradeOutFx->colours = {quality};
    backUpgradeFx->Play();
    // An earlier shake is brought to its end first. Otherwise the new one would take a displaced
    // position as its origin and the card could drift with repeated upgrades.
    trembling.Complete();
    trembling = PunchPosition(cardRect->Owner(), glm::vec3(4), 2);
}
