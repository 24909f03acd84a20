#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/controls/ScrollView.h"

/// The box around `source`, in the coordinates of `target`; empty without a source.
inline Rect TransformBoundsTo(const Rectangle* source, const Rectangle& target) {
    if (!source) return {};
    auto corners = source->WorldCorners();
    glm::vec2 low = target.FromScreen(corners[0]), high = low;
    for (auto corner : corners) {
        low = glm::min(low, target.FromScreen(corner));
        high = glm::max(high, target.FromScreen(corner));
    }
    return {low, high - low};
}

/// Converts a distance, across (axis 0) or up (1), into a fraction of how far the content can be scrolled; 0 if it
/// can't be scrolled.
inline float NormalizeScrollDistance(const ScrollView& scroll, int axis, float distance) {
    auto& view = scroll.viewport ? *scroll.viewport : Rectangle::On(scroll.Owner());
    float hidden = TransformBoundsTo(scroll.content.Get(), view).size[axis] - view.Size()[axis];
    return hidden == 0 ? 0 : distance / hidden;
}

/// Scrolls until `target` is in the middle, as far as the ends of the content allow; at once if `seconds` is 0.
inline void ScrollToCenter(ScrollView& scroll, const Rectangle& target, float seconds, Ease ease = Ease::Default) {
    auto start = scroll.Normalized();
    scroll.CenterOn(target);
    if (seconds <= 0) return;
    auto end = scroll.Normalized();
    scroll.SetNormalized(start);
    TweenBetween(scroll, start, end, seconds, [&scroll](glm::vec2 part) { scroll.SetNormalized(part); }).Ease(ease);
}
