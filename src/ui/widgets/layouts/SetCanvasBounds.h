#pragma once

#include <optional>

#include "engine/draw/Rect.h"
#include "engine/ui/Canvas.h"

/// Keeps a rectangle that fills the canvas clear of camera holes and round corners. The safe area is read once, at the
/// start.
class SetCanvasBounds : public Component {
public:
    /// `area`: the safe area in pixels, from the lower left.
    void ApplySafeAreaNew(const Rect& area);

    void OnStart() override;

private:
    bool top = true, bottom = true, leftDelta = true;

public:
    FIELDS(SetCanvasBounds, top, bottom, leftDelta)
};

/// While enabled, replaces a canvas's `match`: how much its scale follows the screen's width (0) or height (1). No
/// scene of the game uses it.
class OverrideCanvasScaler : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Canvas> canvasScaler;
    float match = 0;
    std::optional<float> lastMatch;

public:
    FIELDS(OverrideCanvasScaler, canvasScaler, match)
};
