#pragma once

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"

/// Places of the screen as places on a canvas, from its middle.
struct CanvasPositioningExt {
    /// Where a point of the arena is seen; through the current view unless told.
    static glm::vec2 WorldToCanvasPosition(const Canvas& canvas, glm::vec3 worldPosition,
                                           const ArenaView* camera = nullptr) {
        if (!camera) camera = ArenaView::Current();
        return camera ? ViewportToCanvasPosition(canvas, camera->ToScreen(worldPosition)) : glm::vec2(0);
    }
    /// From 0 to 1, across and up.
    static glm::vec2 ViewportToCanvasPosition(const Canvas& canvas, glm::vec2 viewportPosition) {
        return (viewportPosition - 0.5f) * Rectangle::On(canvas.Owner()).Size();
    }
    /// Where a piece of the interface lies, from 0 to 1 across and up, in the size that it has at rest.
    static Rect GetRect(const Rectangle& target) {
        auto* canvas = target.Owner().FindInParents<Canvas>();
        glm::vec2 screen = Engine::Screen().Size();
        glm::vec2 size = target.Size() * (canvas ? canvas->ScaleFactor() : 1) / screen;
        return {target.ToScreen(target.Box().Centre()) / screen - size / 2.f, size};
    }

    /// In pixels, from the lower left corner.
    static glm::vec2 ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPosition) {
        return ViewportToCanvasPosition(canvas, screenPosition / Engine::Screen().Size());
    }
};
