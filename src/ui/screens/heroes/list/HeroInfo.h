/*
 * Declares the panel for a single hero, built on the base that it shares its stats display with.
 * Build() has to name a hero before the private methods can work, since they look up the
 * progression by the stored name. The handlers for events and for enabling therefore check the
 * name first or compare it with the event's.
 */
#pragma once

#include "engine/ui/controls/Button.h"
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
    // An empty name is ignored, so the panel keeps its hero when a preview is closed.
    void Build(const std::string& hero);

    void OnCreate() override;
    void OnEnable() override;

private:
    CharacterProgression& Progression() const;
    void ShowNameAndClass();
    void Refresh();
    void ShowLevel();
    void ShowUpgradeButton();
    // Hides the base's method of the same name, which is why the definition calls that one with
    // `HeroPanel::`.
    void ShowStats();
    void Upgrade();
    void LeveledUp(const std::string& hero, int level);
    void RankedUp(const std::string& hero);

    Ref<Object> upgradeButtonContainer, rankIndicatorContainer, findTokensSignContainer, rankUpSignContainer,
        levelProgressBarContainer;
    Ref<Button> upgradeButton;
    Ref<ButtonText> priceText;
    Ref<ButtonWarning> priceWarning;
    Ref<LabelText> heroClass;
    Ref<RarityLabel> heroRarity;
    Ref<RankIndicator> rankIndicator;
    Ref<ProgressBarBase> levelProgressBar;

    // Empty until the first Build().
    std::string currentHeroName;
    // Its callbacks use the current hero, so complete it before changing the name.
    Sequence upgradeSequence;

public:
    FIELDS_WITH_BASE(HeroInfo, HeroPanel, upgradeButtonContainer, upgradeButton, priceText, priceWarning, heroClass,
                     heroRarity, rankIndicator, rankIndicatorContainer, findTokensSignContainer, rankUpSignContainer,
                     levelProgressBar, levelProgressBarContainer)
};
