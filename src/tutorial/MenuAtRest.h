#pragma once

#include "engine/ui/Rectangle.h"

/// A start that is refused isn't queued, and the end of one tutorial fires nothing that could start the next. So the
/// menu fires the trigger "menuAtRest" again and again while nobody leads and the player could tap a tab.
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
