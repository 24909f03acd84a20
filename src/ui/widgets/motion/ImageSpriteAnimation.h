#pragma once

#include "engine/ui/graphics/Image.h"

/// A flip-book on real time. The first frame is only what the image shows before: each pass begins with the second.
class ImageSpriteAnimation : public Component {
public:
    std::vector<std::shared_ptr<Icon>> frames;
    float duration = 1;  ///< of one pass
    float delay = 0;     ///< for which the last frame stays after it

    void OnCreate() override;
    void OnFrame() override;

    FIELDS(ImageSpriteAnimation, frames, duration, delay)

private:
    Ref<Image> image;
    std::vector<std::shared_ptr<Icon>> prevValue;
    std::size_t index = 0;
    float time = 0, loopTime = 0;
};
