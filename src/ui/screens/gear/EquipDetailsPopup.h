/*
 * Declares the popup for a single piece of gear. Its owner supplies the gear through Build() and
 * learns of changes through two callbacks, while the buttons reach the handlers listed in CALLS.
 */
#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/world/Template.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/popovers/PopupBackdrop.h"
#include "ui/widgets/shapes/ReceiptIcon.h"
#include "ui/widgets/texts/DoubleText.h"
#include "ui/widgets/texts/StatModifierText.h"

/// Shows a piece of gear with its effects. The player equips, unequips and upgrades it here.
class EquipDetailsPopup : public Component {
public:
    // Both may be empty. OnToggle is expected to equip or unequip the gear itself, but
    // OnUpgradeEquip is called when the upgrade has already been made.
    std::function<void(EquipGear&)> OnToggle, OnUpgradeEquip;

    void Build(GearItem::Gear);
    Sequence AnimateOpen();
    // Returns the running sequence, which HandleClose() hands to the popup to wait for.
    Sequence AnimateClose();

    void HandleToggle();
    void HandleUpgrade() { Run(Upgrade()); }
    void HandleClose();
    void HandleOpenSale() {}  ///< does nothing, since gear can't be sold
    void TestText();          ///< for testing: adds a line of effects

    void OnCreate() override;

private:
    void ShowTexts();
    void ShowPrice();
    void ShowEffects();
    // Runs as a routine because it keeps the button blocked for a while after the upgrade.
    Routine Upgrade();
    void AnimateUpgrade();

    Ref<FadeGroup> background, cardCanvas;
    Ref<PopupBackdrop> popupBackdrop;
    Ref<Rectangle> cardRect;
    Ref<DoubleText> title, levelTitle, rareTitle;
    Ref<Object> descriptionPanel, receiptBlock;
    std::shared_ptr<Template> descriptionFab;
    Ref<ReceiptIcon> receiptIcon;
    Ref<Text> receiptName, receiptCount;
    Ref<ButtonText> equipButtonText, upgradeButtonCost;
    Ref<Button> upgradeButton;
    Ref<GearItem> icon;
    Ref<Particles> backUpgradeFx, backUpgradeOutFx;

    // Set by Build(). Upgrades and the seen mark are applied through it to the gear that was
    // passed in.
    GearItem::Gear model;
    // Rows created so far, indexed by the order of the effects shown.
    std::vector<Ref<StatModifierText>> statModifierTextList;
    // The latest opening or closing animation.
    Sequence activeSequence;
    Tween trembling;

public:
    FIELDS(EquipDetailsPopup, background, cardCanvas, popupBackdrop, cardRect, title, levelTitle, rareTitle,
           descriptionPanel, descriptionFab, receiptBlock, receiptIcon, receiptName, receiptCount, equipButtonText,
           upgradeButton, upgradeButtonCost, icon, backUpgradeFx, backUpgradeOutFx)
    CALLS(HandleToggle, HandleUpgrade, HandleClose, HandleOpenSale)
};
