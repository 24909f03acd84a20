#pragma once

#include "engine/ui/Rectangle.h"

/// Fires the trigger "menuAtRest" repeatedly while no tutorial runs and the player can tap the menu's tabs. A tutorial
/// that couldn't start at its own trigger isn't queued, and the end of a tutorial fires no trigger for the next one.
class MenuAtRest : public Component {
public:
    bool IsAtRest() const;
    void OnStart() override { Run(Watch()); }

private:
    Routine Watch();

    Ref<Rectangle> tab;
    float pause = 0.4f;

public:
    FIELDS(MenuAtRest, tab, pause)
};
