/*
 * Redraws the whole bar from its fields.
 */
#include "ui/widgets/bars/ProgressBarBase.h"

#include <fmt/format.h>

#include <algorithm>

void ProgressBarBase::Show() {
    // A maximum of 0 gives an empty bar without dividing; 12 of 10 fills it, yet the label says
    // 12/10.
    float fraction = maxValue == 0 ? 0 : std::clamp(float(currentValue) / float(maxValue), 0.f, 1.f);
    progressRect->SetLength(0, baseRect->Size().x * fraction);
    label->SetValue(fmt::format("{}/{}", currentValue, maxValue));
    gradient->SetStartColor(startColor);
    gradient->SetEndColor(endColor);
}
