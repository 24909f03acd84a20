#pragma once

#include "engine/ui/graphics/Image.h"

/// Shows `frames` in turn, in real time. Each pass begins with the second frame: the first one is only what the image
/// shows before. No scene of the game uses it.
class ImageSpriteAnimation : public Component {
public:
    std::vector<std::shared_ptr<Icon>> frames;
    float duration = 1;  ///< seconds for one pass
    float delay = 0;     ///< seconds for which the last frame stays after a pass

    void OnCreate() override;
    void OnFrame() override;

    FIELDS(ImageSpriteAnimation, frames, duration, delay)

private:
    Ref<Image> image;
    std::vector<std::shared_ptr<Icon>> prevValue;
    std::size_t index = 0;
    float time = 0, loopTime = 0;
};
