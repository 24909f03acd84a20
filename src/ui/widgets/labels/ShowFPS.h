#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// For developers: the frames a second, large and red when they are too few.
class ShowFPS : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;

private:
    Ref<Text> fpsText;
    float deltaTime = 0;  // the smoothed length of a frame, in seconds
    int initialSize = 0;

public:
    FIELDS(ShowFPS, fpsText)
};
