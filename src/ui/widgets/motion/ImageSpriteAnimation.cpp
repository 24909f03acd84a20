/*
 * Steps through icons by two clocks: `time` measures the current frame, `loopTime` the whole pass.
 */
#include "ui/widgets/motion/ImageSpriteAnimation.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/world/Object.h"

void ImageSpriteAnimation::OnCreate() {
    image = Owner().Find<Image>();
}

void ImageSpriteAnimation::OnFrame() {
    if (frames.empty()) frames = {image->icon};
    if (frames != prevValue) {
        prevValue = frames;
        time = loopTime = 0;
    }
    time += Engine::Time().RealDelta();
    loopTime += Engine::Time().RealDelta();
    // Each frame gets an equal share: 4 frames in 1 second change every 0.25 seconds.
    if (time < duration / float(frames.size())) return;
    time = 0;
    if (loopTime > duration + delay) {
        index = 0;
        loopTime = 0;
        return;
    }
    // The limit holds the last frame during the delay and keeps the index valid if `frames` has
    // become shorter.
    index = std::min(index + 1, frames.size() - 1);
    image->icon = frames[index];
}
