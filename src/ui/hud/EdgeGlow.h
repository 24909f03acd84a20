#pragma once

#include "engine/ui/graphics/Image.h"

/// Lets the edges of its rectangle glow in `colour`, and leaves the middle clear.
class EdgeGlow : public Image {
public:
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(EdgeGlow, Image)
};
