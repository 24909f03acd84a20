#pragma once

#include "engine/flow/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// Paints the pictures below an object before they are seen, one in each frame: painting them all when they first
/// appear would interrupt a fight. It never ends, since pictures that aren't asked for are soon forgotten.
inline Routine PaintAhead(std::vector<Ref<Image>> images, Ref<const Canvas> canvas) {
    for (std::size_t count = 1;; count = std::min(count + 1, images.size())) {
        co_await NextFrame();
        for (auto& image : std::span(images).first(std::min(count, images.size()))) {
            if (!image || !image->icon || !canvas) continue;
            Rect box{{0, 0}, Rectangle::On(image->Owner()).Size()};
            glm::vec2 shown = (image->stretch ? box : image->icon->FittedInto(box)).size;
            image->icon->In(glm::round(shown * canvas->ScaleFactor()));  // changes with the size of the window
        }
    }
}

inline Routine PaintAhead(const Object& top, const Canvas& canvas) {
    std::vector<Ref<Image>> images;
    for (auto* image : top.FindAllInChildren<Image>(Object::Look::All))
        if (image->icon) images.emplace_back(image);
    return PaintAhead(std::move(images), &canvas);
}
