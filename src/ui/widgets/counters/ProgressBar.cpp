/*
 * Adds a goal to the counter of ResourceSlot by overriding how a value is written and how a change
 * is played. The queue and the following of the variable stay in the base class; here each written
 * value also moves the slider and switches the shine.
 */
#include "ui/widgets/counters/ProgressBar.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "settings/schema/GameSettings.h"
#include "ui/widgets/WidgetMoves.h"

void ProgressBar::OnCreate() {
    slider->SetRange(0, 1);
    slider->SetValue(0);
    shiny = slider->Owner().FindInChildren<Shine>(Object::Look::All);
}

void ProgressBar::OnFrame() {
    ResourceSlot::OnFrame();
    // maxValue is a public field without a setter, so a new goal is noticed by comparing it in
    // each frame.
    if (!infinite && std::exchange(prevMaxValue, maxValue) != maxValue) UpdateView();
}

void ProgressBar::UpdateViewValue(int value) {
    // With onlyMaxValue and a goal of 10, a value of 7 shows "10" on an empty bar, and a value of
    // 10 shows "10/10" on a full one.
    bool showsGoal = onlyMaxValue && value < maxValue;
    text->SetValue(showsGoal ? std::to_string(maxValue) : fmt::format("{}/{}", value, maxValue));
    slider->SetRange(0, float(maxValue));
    slider->SetValue(showsGoal ? 0 : float(value));
    if (shiny && shiny->IsPlaying() != (value >= maxValue)) value >= maxValue ? shiny->Play() : shiny->Stop();
}

Routine ProgressBar::AnimateSetValue(int start, int target) {
    // While gains fly to the counter it is locked, and their arrival makes no echo.
    if (start != target && !lockAutoUpdate) SendEcho();
    return ResourceSlot::AnimateSetValue(start, target);
}

/// Shows that the count changes: a copy of the icon grows and fades out.
void ProgressBar::SendEcho() {
    if (!icon) return;
    auto& echo = icon->Owner().Copy(icon->Owner().Parent());
    ScaleTo(echo, 3, 0.6f);
    OpacityTo(*echo.Find<Image>(), 0, 0.6f).OnComplete([&echo] { echo.Destroy(); });
}

void ResourceEnegrySlot::OnCreate() {
    ProgressBar::OnCreate();
    // If the runtime doesn't exist, the goal keeps the value it was loaded with.
    if (Runtime::IsCreated()) maxValue = Runtime::GameSettings().data.energyMax;
}
