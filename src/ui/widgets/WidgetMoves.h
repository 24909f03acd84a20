#pragma once

#include "engine/flow/Moves.h"
#include "engine/flow/Wobble.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Visual.h"

inline TweenOf<float> OpacityTo(FadeGroup& group, float opacity, float seconds) {
    return TweenTo(group, group.opacity, opacity, seconds);
}
inline TweenOf<float> OpacityTo(Graphic& graphic, float opacity, float seconds) {
    return TweenTo(graphic, graphic.colour.a, opacity, seconds);
}

/// Moves the rectangle along one axis, 0 across or 1 up, relative to its anchors. Another tween may move it along the
/// other axis at the same time.
inline TweenOf<float> SlideTo(Rectangle& rectangle, int axis, float to, float seconds) {
    auto set = [&rectangle, axis](float value) {
        glm::vec2 position = rectangle.Position();
        position[axis] = value;
        rectangle.SetPosition(position);
    };
    return TweenTo(
        rectangle, [&rectangle, axis] { return rectangle.Position()[axis]; }, set, to, seconds);
}

inline TweenOf<glm::vec2> ResizeTo(Rectangle& rectangle, glm::vec2 size, float seconds) {
    return TweenTo(
        rectangle, [&rectangle] { return rectangle.SizeDelta(); },
        [&rectangle](glm::vec2 value) { rectangle.SetSizeDelta(value); }, size, seconds);
}

/// Pushes the object by `by` and lets it swing back. See PunchBy.
inline TweenOf<glm::vec3> PunchPosition(Object& object, glm::vec3 by, float seconds) {
    return MoveLocalTo(object, {}, seconds).Beside(PunchBy(by, seconds));
}
