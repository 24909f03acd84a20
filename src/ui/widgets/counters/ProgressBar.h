#pragma once

#include "engine/ui/controls/Slider.h"
#include "engine/ui/effects/Shine.h"
#include "ui/widgets/counters/ResourceSlot.h"

/// A counter on its way to a goal: "7/10" on a bar, which shines when it is full.
class ProgressBar : public ResourceSlot {
public:
    int maxValue = 0;
    bool onlyMaxValue = false;  ///< until the goal is reached, shows only the goal's number, on an empty bar

    void OnCreate() override;
    void OnFrame() override;

protected:
    void UpdateViewValue(int value) override;
    Routine AnimateSetValue(int start, int target) override;

private:
    void SendEcho();

    Ref<Slider> slider;
    Ref<Shine> shiny;
    int prevMaxValue = 0;

public:
    FIELDS_WITH_BASE(ProgressBar, ResourceSlot, slider, maxValue, onlyMaxValue)
};

/// The player's energy, out of the amount up to which it restores by itself.
class ResourceEnegrySlot : public ProgressBar {
public:
    void SetInfinite(bool is) { infinite = is; }

    void OnCreate() override;

    FIELDS_WITH_BASE(ResourceEnegrySlot, ProgressBar)
    CALLS(SetInfinite)
};
