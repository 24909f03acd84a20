#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/screens/heroes/HeroPanel.h"
#include "ui/screens/heroes/abilities/HeroAbilityInfo.h"
#include "ui/screens/heroes/cards/HeroPreviewCard.h"
#include "ui/screens/heroes/cards/HeroTabButtonNotificationController.h"
#include "ui/widgets/buttons/ButtonText.h"

/// A version of the heroes' tab with a grid of cards. The menu can use it in place of HeroTab, which has a list. Heroes
/// are upgraded and selected here; ranks aren't shown.
class HeroTabController : public HeroPanel {
public:
    void HandleOpenHeroCard(const std::string& hero);
    void HandleSetHeroAsSelected();
    void HandleUpgradeBtnClick();
    /// For testing: plays the effect that reveals the hero's second ability.
    void AnimateAbilityOpen();
    /// The unlocked heroes, then the locked ones.
    static std::vector<std::string> GetHeroesOrderedByPieces();

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowGrid();
    void ShowOpenedHero();
    void ShowHeroValues();
    void ShowButtons();
    void ShowUpgradeButton();
    void ShowStats();
    void AnimateChangeCardImage(bool checkCurrent);
    void FinalizeUpgrade();
    void UpdateBadge();

    std::shared_ptr<Template> fabPreviewCard;
    Ref<ScrollView> heroesScroll;
    // The tab's button with its badge; if not set, the one in the menu.
    Ref<HeroTabButtonNotificationController> tabButton;
    Ref<Object> buttonsContainer, selectButtonContainer, upgradeButtonContainer, selectedButton, lockedInfoPanel;
    Ref<Button> selectButton, upgradeButton;
    Ref<ButtonText> priceText;
    Ref<Text> heroLvl, heroClass, heroRarity, heroAdditionAttackSpeed;
    Ref<AbilityStrip> abilities;
    Ref<Image> rarityImage;
    std::shared_ptr<Icon> starting, great, rare, epic;

    std::string openedHero;
    std::vector<Ref<HeroPreviewCard>> slots;  // the cards in reverse order: the last one is the first in the grid
    Sequence activeSequence;

public:
    FIELDS_WITH_BASE(HeroTabController, HeroPanel, fabPreviewCard, heroesScroll, tabButton, buttonsContainer,
                     selectButtonContainer, selectButton, upgradeButtonContainer, upgradeButton, selectedButton,
                     lockedInfoPanel, priceText, heroLvl, heroClass, heroRarity, heroAdditionAttackSpeed, abilities,
                     rarityImage, starting, great, rare, epic)
};
