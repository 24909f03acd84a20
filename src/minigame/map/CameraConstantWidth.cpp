/*
 * Adapts the size of the `ArenaView` to the screen in each frame, starting from the size it had at
 * creation.
 */
#include "minigame/map/CameraConstantWidth.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/world/Object.h"

namespace RozizuzuZizizod {

float CameraConstantWidth::CalcVerticalFov(float hFovInDeg, float aspectRatio) {
    // For example, 90 degrees at an aspect ratio of 2 give 2 * atan(1 / 2), about 53 degrees.
    return glm::degrees(2 * std::atan(std::tan(glm::radians(hFovInDeg) / 2) / aspectRatio));
}

void CameraConstantWidth::OnCreate() {
    componentCamera = Owner().Find<ArenaView>();
    // Must be read before OnFrame() overwrites it; later sizes are computed from this one, so they
    // don't drift.
    initialSize = componentCamera->size;
    targetAspect = DefaultResolution.x / DefaultResolution.y;
    OnFrame();
}

void CameraConstantWidth::OnFrame() {
    glm::vec2 screen = Engine::Screen().Size();
    // With the default resolution and a size of 10, a screen of 1080 x 2400 gives 10 * 0.5625 *
    // 2400 / 1080 = 12.5.
    float forWidth = initialSize * targetAspect * screen.y / screen.x;
    componentCamera->size = std::lerp(forWidth, initialSize, glm::clamp(WidthOrHeight, 0.f, 1.f));
}

}  // namespace RozizuzuZizizod
