#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/ScrollView.h"

/// Rolls until that part of the content is in the middle, as far as the ends allow; at once without a duration.
inline void ScrollToCenter(ScrollView& scroll, const Rectangle& target, float seconds, Ease ease = Ease::Default) {
    auto start = scroll.Normalized();
    scroll.CenterOn(target);
    if (seconds <= 0) return;
    auto end = scroll.Normalized();
    scroll.SetNormalized(start);
    TweenBetween(scroll, start, end, seconds, [&scroll](glm::vec2 part) { scroll.SetNormalized(part); }).Ease(ease);
}
