#pragma once

#include "engine/ui/Rectangle.h"
#include "ui/screens/heroes/HeroPanel.h"

/// Fires the trigger "menuAtRest" repeatedly while the menu is idle: no tutorial runs, the player can tap the menu's
/// tabs, and no level-up of a hero is being animated. So a tutorial can start that has missed its own trigger, since
/// tutorials aren't queued. Once one has run, the trigger isn't fired again until the menu is next opened: the player
/// learns one thing after each battle, and is then left alone.
///
/// The end of a battle tells the player when a hero can rank up. Then the trigger isn't fired until he has done so, and
/// no tutorial leads him elsewhere first. If he plays on without doing it, the next menu doesn't wait for it again.
class MenuAtRest : public Component {
public:
    bool IsAtRest() const;
    void OnStart() override { Run(Watch()); }

private:
    Routine Watch();

    Ref<Rectangle> tab;
    Ref<HeroPanel> hero;
    float pause = 0.4f;
    bool hasTaught = false;  // whether a tutorial has run since the menu was opened

public:
    FIELDS(MenuAtRest, tab, hero, pause)
};
