#pragma once

#include "engine/draw/arena/ArenaView.h"

namespace RozizuzuZizizod {

/// Keeps the visible width of the map constant on screens of any shape. Put it before the `ArenaView` of its object, or
/// the pictures of the first frames are painted for another size.
class CameraConstantWidth : public Component {
public:
    glm::vec2 DefaultResolution{1080, 1920};
    float WidthOrHeight = 0;  ///< 0 keeps the visible width constant, 1 the height

    /// Converts a horizontal angle of view into the vertical one, in degrees.
    static float CalcVerticalFov(float hFovInDeg, float aspectRatio);

    void OnCreate() override;
    void OnFrame() override;

    FIELDS(CameraConstantWidth, DefaultResolution, WidthOrHeight)

private:
    Ref<ArenaView> componentCamera;
    float initialSize = 0, targetAspect = 1;
};

}  // namespace RozizuzuZizizod
