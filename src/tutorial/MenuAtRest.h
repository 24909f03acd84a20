#pragma once

#include "engine/ui/Rectangle.h"
#include "ui/screens/heroes/HeroPanel.h"

/// Fires the trigger "menuAtRest" repeatedly while the menu is idle: no tutorial runs, the player can tap the menu's
/// tabs, and no level-up of a hero is being animated. So tutorials can start that missed their own trigger: they aren't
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
