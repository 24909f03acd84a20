/*
 * Declares the popup for daily rewards, a component whose widgets are bound through FIELDS and
 * whose cards are created at run time from a template.
 */
#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/screens/claims/timed/DailyRewardItem.h"

/// Lists the days of the player's current progression of daily rewards. Today's reward can be claimed.
class DailyRewardPopup : public Component {
public:
    void UpdateListItems();
    void UpdateListItemsAvailability();
    void ScrollToCurrentItem();
    void AnimateScrollTo(float fromBottom);
    void HandleClaim(RewardList items);
    void HandleColse();

    void OnCreate() override;
    void OnStart() override;

private:
    // The scroll target is calculated from these numbers and not from measured rows, so they have
    // to change together with the layout of the list.
    static constexpr float itemHeight = 250, verticalPaddings = 440;
    void Refresh();
    Routine UpdateCountdown();

    Ref<Text> countdownParams;
    std::shared_ptr<Template> prefRewardItem;
    Ref<Rectangle> container;
    Ref<FadeGroup> hud;
    Ref<ScrollView> scroll;
    Ref<Button> closeButton;

    // One card for each day, in the order of the days.
    std::vector<Ref<DailyRewardItem>> views;
    Tween currentScrollAnimation;

public:
    FIELDS(DailyRewardPopup, countdownParams, prefRewardItem, container, hud, scroll, closeButton)
};
