#pragma once

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"

/// Converts positions on the screen into positions on a canvas, measured from the canvas's middle.
struct CanvasPositioningExt {
    /// The place on the canvas where a point of the arena appears, seen by `camera` or, without one, by the current
    /// view.
    static glm::vec2 WorldToCanvasPosition(const Canvas& canvas, glm::vec3 worldPosition,
                                           const ArenaView* camera = nullptr) {
        if (!camera) camera = ArenaView::Current();
        return camera ? ViewportToCanvasPosition(canvas, camera->ToScreen(worldPosition)) : glm::vec2(0);
    }
    /// `viewportPosition` is in fractions of the screen, from its lower left corner.
    static glm::vec2 ViewportToCanvasPosition(const Canvas& canvas, glm::vec2 viewportPosition) {
        return (viewportPosition - 0.5f) * Rectangle::On(canvas.Owner()).Size();
    }
    /// The rectangle's place on the screen, in fractions of it from the lower left corner. The rectangle's `motion`,
    /// which only moves its picture, is left out.
    static Rect GetRect(const Rectangle& target) {
        auto* canvas = target.Owner().FindInParents<Canvas>();
        glm::vec2 screen = Engine::Screen().Size();
        glm::vec2 size = target.Size() * (canvas ? canvas->ScaleFactor() : 1) / screen;
        return {target.ToScreen(target.Box().Centre()) / screen - size / 2.f, size};
    }

    /// `screenPosition` is in pixels, from the lower left corner.
    static glm::vec2 ScreenToCanvasPosition(const Canvas& canvas, glm::vec2 screenPosition) {
        return ViewportToCanvasPosition(canvas, screenPosition / Engine::Screen().Size());
    }
};
