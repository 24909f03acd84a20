/*
 * Keeps a number within a range and shows its share of that range through the right anchor of
 * `fill`.
 */
#include "engine/ui/controls/Slider.h"

#include <algorithm>
#include <cmath>

void Slider::SetValue(float wanted) {
    wanted = std::clamp(wanted, min, std::max(min, max));
    if (!std::isnan(wanted) && std::exchange(value, wanted) != wanted) Show();
}

void Slider::SetRange(float from, float to) {
    min = from;
    max = to;
    SetValue(value);
    // SetValue() draws nothing if the value is unchanged, but its share may differ now.
    Show();
}

void Slider::Show() {
    float part = max > min ? std::clamp((value - min) / (max - min), 0.f, 1.f) : 0;
    if (fill) fill->SetAnchors({0, 0}, {part, 1});
}
