#pragma once

#include "ui/screens/heroes/cards/HeroPreview.h"

class HeroRunHeroModel;

/// One of the event's heroes on its banner in the menu.
class EventHeroPreviewSmall : public Component {
public:
    static constexpr const char* hourMinKey = "common.hoursminutes";

    void Build(int slot, const HeroRunHeroModel&);
    void UpdateView();
    void UpdateCountdown();

private:
    Ref<Object> reviveCounterContainer;
    Ref<Text> reviveCountdownText;
    Ref<HeroPreview> heroPreview;

    const HeroRunHeroModel* heroModel = nullptr;  // a plain pointer, since the model outlives every screen

public:
    FIELDS(EventHeroPreviewSmall, reviveCounterContainer, reviveCountdownText, heroPreview)
};
