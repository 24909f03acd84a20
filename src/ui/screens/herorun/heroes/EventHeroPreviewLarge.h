#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/screens/heroes/cards/HeroPreview.h"
#include "ui/widgets/buttons/ButtonText.h"

class HeroRunHeroModel;

/// The card of one of the event's heroes, who can be selected, rerolled, rented or revived.
class EventHeroPreviewLarge : public Component {
public:
    static constexpr const char* hourMinKey = "common.hoursminutes";

    Signal<int> OnSelect, OnRevive, OnRent;
    Signal<HeroRunHeroModel&> OnReroll;

    void Build(int slot, HeroRunHeroModel&);
    void UpdateView();
    void HandleSelect() { OnSelect.Raise(id); }
    void HandleReroll() { OnReroll.Raise(*heroModel); }
    void HandleRevive() { OnRevive.Raise(id); }
    void HandleRent() { OnRent.Raise(id); }
    /// Turns the card from its edge to the front, with a sound, after its hero was rerolled, rented or revived.
    void Cheer();

    void OnCreate() override;
    void OnEnable() override;

private:
    static constexpr float offsetRightNormal = 30, offsetRightExtra = 110;

    void ShowHero();
    Routine CountdownCoroutine();

    Ref<Button> selectButton, rerollButton, reviveButton, rentButton;
    Ref<Object> rerollButtonContainer, reviveButtonContainer, rentButtonContainer, reviveCounterContainer;
    Ref<Object> selectedSign, selectedBackgroundContainer, lockedSign, readySign;
    Ref<Rectangle> selectedText;  // the hero's name, which leaves space for the reroll button
    Ref<ButtonText> revivePrice;
    Ref<Text> reviveCountdownText;
    Ref<HeroPreview> heroPreview;

    HeroRunHeroModel* heroModel = nullptr;  // a plain pointer, since the model outlives every screen
    int id = 0;
    Disposables countdownCoroutine, subscriptions;

public:
    FIELDS(EventHeroPreviewLarge, selectButton, rerollButton, reviveButton, rentButton, rerollButtonContainer,
           reviveButtonContainer, rentButtonContainer, reviveCounterContainer, selectedSign,
           selectedBackgroundContainer, lockedSign, readySign, selectedText, revivePrice, reviveCountdownText,
           heroPreview)
};
