#include "ui/widgets/tabs/TabController.h"

void TabController::OnCreate() {
    for (int index = 0; auto& tab : tabs) {
        tab->Id = index++;
        disposables += tab->OnClick.Subscribe([this](int id) { SetActiveTab(id); });
    }
    SetActiveTab(1);
}

void TabController::OnStart() {
    float totalWidth = Rectangle::On(Owner()).Size().x;
    StandEvenly(totalWidth / float(tabs.size()));
    inactiveWidth = totalWidth / (float(tabs.size()) - 1 + activeWidthMultiplier);
    activeWidth = inactiveWidth * activeWidthMultiplier;
}

/// The row is seen before its first tab is chosen.
void TabController::StandEvenly(float width) {
    for (int index = 0; auto& tab : tabs) {
        auto& place = Rectangle::On(tab->Owner());
        place.SetLength(0, width);
        place.SetPosition({width * float(index++), place.Position().y});
    }
}

void TabController::SetActiveTab(int nextindex) {
    if (nextindex != activeIndex && nextindex >= 0 && nextindex < std::ssize(tabs)) Run(Activate(nextindex));
}

Routine TabController::Activate(int index) {
    co_await EndOfFrame();
    int previous = std::exchange(activeIndex, index);
    OnActivateTab.Raise(index, previous);
    AnimateTab(index);
    for (int away = 1; away <= std::ssize(tabs); ++away) {
        AnimateTab(index - away);
        AnimateTab(index + away);
    }
}

void TabController::AnimateTab(int index) {
    if (index < 0 || index >= std::ssize(tabs) || !tabs[std::size_t(index)]) return;
    float x = index > activeIndex ? activeWidth + inactiveWidth * float(index - 1) : inactiveWidth * float(index);
    tabs[std::size_t(index)]->AnimateTo(x, index == activeIndex ? activeWidth : inactiveWidth, index, activeIndex);
}
