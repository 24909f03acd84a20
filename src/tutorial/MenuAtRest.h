#pragma once

#include "engine/ui/Rectangle.h"
#include "ui/screens/heroes/HeroPanel.h"

/// A start that is refused isn't queued, and the end of one tutorial fires nothing that could start the next. So the
/// menu fires the trigger "menuAtRest" again and again while nobody leads, the player could tap a tab, and the level
/// that he has just bought has counted to its end.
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
