#pragma once

#include "engine/ui/controls/ScrollView.h"

// What is done for the player at a step. A TutorialExecutor calls these.

/// Brings the piece that can be upgraded into sight.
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

/// Taps the foremost hero's card below it.
class SelectFirstHero : public Component {
public:
    void Execute();

    FIELDS(SelectFirstHero)
    CALLS(Execute)
};
