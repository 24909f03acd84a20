#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// Renders the pictures below an object in advance: rendering large ones when they first appear would interrupt a
/// fight.
inline void PaintAhead(const Object& top, const Canvas& canvas) {
    for (auto* image : top.FindAllInChildren<Image>(Object::Look::All)) {
        if (!image->icon) continue;
        Rect box{{0, 0}, Rectangle::On(image->Owner()).Size()};
        image->icon->In(glm::round((image->stretch ? box : image->icon->FittedInto(box)).size * canvas.ScaleFactor()));
    }
}
