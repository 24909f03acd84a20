#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// Each function sets the distance of one edge from its anchor. Positive values move the edge inwards.
struct RectTransformExtensions {
    static void SetLeft(Rectangle& r, float left) { r.SetOffsets({left, r.OffsetMin().y}, r.OffsetMax()); }
    static void SetRight(Rectangle& r, float right) { r.SetOffsets(r.OffsetMin(), {-right, r.OffsetMax().y}); }
    static void SetTop(Rectangle& r, float top) { r.SetOffsets(r.OffsetMin(), {r.OffsetMax().x, -top}); }
    static void SetBottom(Rectangle& r, float bottom) { r.SetOffsets({r.OffsetMin().x, bottom}, r.OffsetMax()); }
};

struct ImageExtensions {
    /// Makes the image as large as fits into the box, keeping its proportions.
    static void SetBoundingSize(Image& img, float maxWidth, float maxHeight) {
        if (!img.icon) return;
        auto& rectangle = Rectangle::On(img.Owner());
        rectangle.SetAnchors(rectangle.AnchorMin(), rectangle.AnchorMin());
        glm::vec2 native = img.icon->NativeSize();
        rectangle.SetSize(native * std::min(maxWidth / native.x, maxHeight / native.y));
    }
    static void SetBoundingSize(Image& img, float maxSize) { SetBoundingSize(img, maxSize, maxSize); }
};
