#pragma once

#include "engine/draw/arena/ArenaView.h"

namespace RozizuzuZizizod {

/// Keeps the map as wide as it was made, on a screen of any shape. It stands before the view on their object, so that
/// the first pictures are made for the right size.
class CameraConstantWidth : public Component {
public:
    glm::vec2 DefaultResolution{1080, 1920};
    float WidthOrHeight = 0;  ///< 0 keeps the width, 1 the height

    /// What a view with a perspective would see upwards, in degrees.
    static float CalcVerticalFov(float hFovInDeg, float aspectRatio);

    void OnCreate() override;
    void OnFrame() override;

    FIELDS(CameraConstantWidth, DefaultResolution, WidthOrHeight)

private:
    Ref<ArenaView> componentCamera;
    float initialSize = 0, targetAspect = 1;
};

}  // namespace RozizuzuZizizod
