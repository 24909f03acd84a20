#pragma once

#include "engine/ui/controls/ScrollView.h"

// Actions that a tutorial does for the player. A TutorialExecutor calls them.

/// Scrolls to the piece of gear that can be upgraded.
class ScrollToUpgradeableEquipGear : public Component {
public:
    Ref<ScrollView> m_scrollRect;
    Ref<Object> m_container;

    void Execute();
    static bool NeedScroll(const Rectangle& target);

    FIELDS(ScrollToUpgradeableEquipGear, m_scrollRect, m_container)
    CALLS(Execute)

private:
    bool IsCutOff(const Rectangle& tile) const;
    Routine ScrollTo(Ref<Rectangle> tile);
};

/// Selects the first hero's card among the children of its object. No scene of the game uses it.
class SelectFirstHero : public Component {
public:
    void Execute();

    FIELDS(SelectFirstHero)
    CALLS(Execute)
};
