#pragma once

#include "engine/ui/Rectangle.h"
#include "ui/screens/heroes/HeroPanel.h"

/// Fires the trigger "menuAtRest" repeatedly while no tutorial runs, the player can tap the menu's tabs, and the
/// level-up that he has just bought has counted to its end. A tutorial that couldn't start at its own trigger isn't
/// queued, and the end of a tutorial fires no trigger for the next one.
class MenuAtRest : public Component {
public:
    bool IsAtRest() const;
    void OnStart() override { Run(Watch()); }

private:
    Routine Watch();

    Ref<Rectangle> tab;
    Ref<HeroPanel> hero;
    float pause = 0.4f;

public:
    FIELDS(MenuAtRest, tab, hero, pause)
};
