#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/screens/heroes/cards/HeroPreview.h"
#include "ui/widgets/buttons/ButtonText.h"

class HeroRunHeroModel;

/// A hero of the event as a card: to be chosen, re-rolled, rented or revived.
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
    /// He is new, or ready again: the card jumps.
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
    Ref<Rectangle> selectedText;  // holds his name, and makes room for the dice
    Ref<ButtonText> revivePrice;
    Ref<Text> reviveCountdownText;
    Ref<HeroPreview> heroPreview;

    HeroRunHeroModel* heroModel = nullptr;  // it outlives every screen
    int id = 0;
    Disposables countdownCoroutine, subscriptions;

public:
    FIELDS(EventHeroPreviewLarge, selectButton, rerollButton, reviveButton, rentButton, rerollButtonContainer,
           reviveButtonContainer, rentButtonContainer, reviveCounterContainer, selectedSign,
           selectedBackgroundContainer, lockedSign, readySign, selectedText, revivePrice, reviveCountdownText,
           heroPreview)
};
