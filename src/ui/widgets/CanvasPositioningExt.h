#pragma once

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"

/// Places of the screen as places on a canvas, from its middle.
struct CanvasPositioningExt {
    /// From 0 to 1, across and up.
    static glm::vec2 ViewportToCanvasPosition(const Canvas& canvas, glm::vec2 viewportPosition) {
        return (viewportPosition - 0.5f) * Rectangle::On(canvas.Owner()).Size();
    }
    /// In pixels, from the lower left corner.
    static glm::vec2 ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPosition) {
        return ViewportToCanvasPosition(canvas, screenPosition / Engine::Screen().Size());
    }
};
