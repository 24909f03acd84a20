/*
 * Declares a list row that can be given different heroes over time. It redraws itself on events
 * rather than being told by the list, and holds its subscriptions until it is destroyed or gets
 * another hero. As they also last while the row is hidden, the handler checks whether the row is
 * working.
 */
#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/screens/heroes/cards/HeroPreview.h"
#include "ui/widgets/bars/ProgressBarBase.h"
#include "ui/widgets/buttons/ButtonIcon.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/buttons/ButtonWarning.h"
#include "ui/widgets/cards/RankIndicator.h"

class CharacterProgression;

/// One hero of the list. A tap shows the hero above the list, and the buttons of this row.
class HeroListItem : public Component {
public:
    // Needs a hero's name that the player's settings can find. Calling it again with the same name
    // is a plain refresh.
    void Build(const std::string& hero);
    void RankUp();

    void OnCreate() override;
    // The handlers capture `this`, so they must not outlive the row.
    void OnDestroy() override { subscriptions.Dispose(); }

private:
    // Looked up anew by `heroName` at each call, so call it only after Build().
    CharacterProgression& Progression() const;
    void Subscribe();
    void Refresh();
    void ShowButtons();
    void ShowRankUpButton();
    void Select();
    void TogglePreview();

    Ref<Button> rankUpButton, selectButton, previewButton;
    Ref<ButtonTextPrefix> rankUpPrefix;
    Ref<ButtonText> rankUpPrice;
    Ref<ButtonIcon> rankUpIcon;
    Ref<ButtonWarning> rankUpWarning;
    // The two pictures for the rank-up price; ShowRankUpButton() picks the one that fits the
    // number shown.
    std::shared_ptr<Icon> coinIcon, partIcon;
    Ref<HeroPreview> heroPreview;
    Ref<Text> nameText;
    Ref<Object> selectedSignContainer, lockedSignContainer, maxRatingSignContainer, highlightedState, notificationIcon;
    Ref<ProgressBarBase> progressBar;
    Ref<RankIndicator> rankIndicator;

    std::string heroName;
    Disposables subscriptions;

public:
    FIELDS(HeroListItem, rankUpButton, rankUpPrefix, rankUpPrice, rankUpIcon, rankUpWarning, coinIcon, partIcon,
           selectButton, previewButton, heroPreview, nameText, selectedSignContainer, lockedSignContainer,
           maxRatingSignContainer, progressBar, rankIndicator, highlightedState, notificationIcon)
};
