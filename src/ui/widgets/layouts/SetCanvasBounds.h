#pragma once

#include <optional>

#include "engine/draw/Rect.h"
#include "engine/ui/Canvas.h"

/// Keeps a rectangle that fills the canvas clear of camera holes and round corners, as they are when it starts.
class SetCanvasBounds : public Component {
public:
    /// In pixels, from the lower left.
    void ApplySafeAreaNew(const Rect& area);

    void OnStart() override;

private:
    bool top = true, bottom = true, leftDelta = true;

public:
    FIELDS(SetCanvasBounds, top, bottom, leftDelta)
};

/// While it is on, a canvas follows the screen's width (0) or height (1) in another measure than its own.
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
