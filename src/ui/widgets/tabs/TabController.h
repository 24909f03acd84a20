#pragma once

#include <vector>

#include "ui/widgets/tabs/TabButton.h"

/// A row of tabs, one of which is active: at first the second.
class TabController : public Component {
public:
    static constexpr float activeWidthMultiplier = 1.357f;
    static constexpr int firstTab = 1;

    std::vector<Ref<TabButton>> tabs;
    /// Raised with the new and the previous index, at the end of the frame in which SetActiveTab was called.
    Signal<int, int> OnActivateTab;

    void SetActiveTab(int nextindex);

    void OnCreate() override;
    void OnStart() override;

private:
    Routine Activate(int index);
    void AnimateTab(int index);
    float PlaceOf(int index, int active) const;
    float WidthOf(int index, int active) const { return index == active ? activeWidth : inactiveWidth; }

    int activeIndex = 0;
    float activeWidth = 0, inactiveWidth = 0;

public:
    FIELDS(TabController, tabs)
    CALLS(SetActiveTab)
};
