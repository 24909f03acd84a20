#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/world/Template.h"
#include "ui/screens/heroes/HeroPanel.h"
#include "ui/widgets/bars/ProgressBarBase.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/buttons/ButtonWarning.h"
#include "ui/widgets/cards/RankIndicator.h"
#include "ui/widgets/cards/RarityLabel.h"

class CharacterProgression;

/// The hero shown above the list: at first the selected one, then the one that was tapped last.
class HeroInfo : public HeroPanel {
public:
    void Build(const std::string& hero);
    const std::string& Shown() const { return currentHeroName; }
    /// Whether the shown hero lacks tokens for the next rank, and the shop has some for coins or gems.
    bool CanBuyTokens() const;

    void OnCreate() override;
    void OnEnable() override;

private:
    CharacterProgression& Progression() const;
    void ShowNameAndClass();
    void Refresh();
    void ShowLevel();
    void ShowUpgradeButton();
    void ShowWayToNextRank();
    void ShowStats();
    void ShowSelectButton();
    void Upgrade();
    void GoOnSleeping(const PointerEvent& touch);
    void LeveledUp(const std::string& hero, int level);
    void RankedUp(const std::string& hero, int rank);

    Ref<Object> upgradeButtonContainer, rankIndicatorContainer, findTokensSignContainer, rankUpSignContainer,
        levelProgressBarContainer;
    Ref<Button> upgradeButton;
    Ref<Text> rankUpReason, rankBonus;
    Ref<Button> selectButton;  // like that of the hero's row, which may be out of sight
    Ref<ButtonText> priceText;
    Ref<ButtonWarning> priceWarning;
    Ref<LabelText> heroClass;
    Ref<RarityLabel> heroRarity;
    Ref<RankIndicator> rankIndicator;
    Ref<ProgressBarBase> levelProgressBar;
    std::shared_ptr<Template> celebration;

    std::string currentHeroName;
    Sequence upgradeSequence;

public:
    FIELDS_WITH_BASE(HeroInfo, HeroPanel, upgradeButtonContainer, upgradeButton, priceText, priceWarning, heroClass,
                     heroRarity, rankIndicator, rankIndicatorContainer, findTokensSignContainer, rankUpSignContainer,
                     selectButton, rankUpReason, rankBonus, levelProgressBar, levelProgressBarContainer, celebration)
};
