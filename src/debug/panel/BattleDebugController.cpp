/*
 * Opens and closes the sliding panel and switches its tabs, telling the pages about each change.
 * The toggle and the `DebugClose` event both lead to `Show`, which moves the panel, holds or
 * releases the standstill and manages the pointer's cover.
 */
#include "debug/panel/BattleDebugController.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "debug/panel/DebugView.h"
#include "engine/ui/Ui.h"
#include "ui/widgets/WidgetMoves.h"

void BattleDebugController::OnCreate() {
    Show(open, false);
    DebugView::Listen(
        *this, [this] { return Runtime::EventService().DebugClose.Subscribe([this] { Show(open = false, true); }); });
}

void BattleDebugController::ToggleShow() {
    Show(open = !open, true);
}

void BattleDebugController::Show(bool value, bool animate) {
    // For a panel 400 wide, x is 65 when open and 465 when closed.
    float x = (value ? 0 : panel->SizeDelta().x) + 65;
    slide.Kill();
    if (animate)
        slide = SlideTo(*panel, 0, x, 0.3f);
    else
        panel->SetPosition({x, panel->Position().y});
    if (value)
        standstill.emplace();
    else
        standstill.reset();

    // While the panel is open, the keyboard controls only its text fields, and not the scene below.
    auto& pointer = Engine::Ui().pointer;
    // Takes the cover only if it is free and gives back only its own, so another owner's cover
    // stays.
    if (value && !pointer.cover) pointer.cover = &Owner();
    if (!value && pointer.cover == &Owner()) pointer.cover = nullptr;
    pointer.Select(nullptr);

    IDebugPanelEvents::Tell(Owner(), value);
}

void DebugTabs::Choose(int index) {
    if (std::size_t(index) == current) return;
    // Only active pages hear `Tell`, so the old page is told before it is hidden and the new one
    // after it is shown.
    IDebugPanelEvents::Tell(*pages[current], false);
    ShowOnly(std::size_t(index));
    IDebugPanelEvents::Tell(*pages[current], true);
}

void DebugTabs::ShowOnly(std::size_t index) {
    current = index;
    for (std::size_t i = 0; i < pages.size(); ++i) {
        pages[i]->SetActive(i == index);
        tabs.at(i)->colour = i == index ? chosenColour : otherColour;
    }
}
