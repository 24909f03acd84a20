/*
 * Lays out a row of tabs and keeps the index of the active one. Clicks reach SetActiveTab, which
 * checks the index and leaves the change to Activate at the end of the frame. OnStart computes the
 * two widths on which PlaceOf and WidthOf depend.
 */
#include "ui/widgets/tabs/TabController.h"

void TabController::OnCreate() {
    for (int index = 0; auto& tab : tabs) {
        tab->Id = index++;
        disposables += tab->OnClick.Subscribe([this](int id) { SetActiveTab(id); });
    }
    // activeIndex begins at 0, so choosing tab 1 counts as a change and raises OnActivateTab(1,
    // 0).
    SetActiveTab(firstTab);
}

void TabController::OnStart() {
    float totalWidth = Rectangle::On(Owner()).Size().x;
    // The widths add up to the row: 4 tabs in 1000 units give 1000 / 4.357 = 229.5 and an active
    // width of 311.5.
    inactiveWidth = totalWidth / (float(tabs.size()) - 1 + activeWidthMultiplier);
    activeWidth = inactiveWidth * activeWidthMultiplier;
    // Places the tabs without an animation, since the row hasn't been seen yet.
    for (int i = 0; i < std::ssize(tabs); ++i)
        if (auto& tab = tabs[std::size_t(i)]) tab->PlaceAt(PlaceOf(i, firstTab), WidthOf(i, firstTab));
}

float TabController::PlaceOf(int index, int active) const {
    return index > active ? activeWidth + inactiveWidth * float(index - 1) : inactiveWidth * float(index);
}

void TabController::SetActiveTab(int nextindex) {
    if (nextindex != activeIndex && nextindex >= 0 && nextindex < std::ssize(tabs)) Run(Activate(nextindex));
}

Routine TabController::Activate(int index) {
    co_await EndOfFrame();
    if (index == activeIndex) co_return;  // it was chosen twice in this frame
    int previous = std::exchange(activeIndex, index);
    OnActivateTab.Raise(index, previous);
    AnimateTab(index);
    // Works outwards from the chosen tab; AnimateTab ignores indices beyond either end.
    for (int away = 1; away <= std::ssize(tabs); ++away) {
        AnimateTab(index - away);
        AnimateTab(index + away);
    }
}

void TabController::AnimateTab(int index) {
    if (index < 0 || index >= std::ssize(tabs) || !tabs[std::size_t(index)]) return;
    tabs[std::size_t(index)]->AnimateTo(PlaceOf(index, activeIndex), WidthOf(index, activeIndex), index, activeIndex);
}
