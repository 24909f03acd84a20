#pragma once

#include <array>
#include <memory>
#include <optional>

#include "engine/ui/Visual.h"

class Picture;

/// A background with a colour gradient. Even if it is as large as the screen, it can be changed in each frame without
/// much cost.
///
///     Gradient: {colorA: light, middle: button, colorB: shade, centre: [0.5, 0.62], slide: 0.7}
///     Gradient: {colorA: blue, colorB: quiet, radial: false, centre: [0.5, 1], slide: 1}
class Gradient : public Graphic {
public:
    Colour colorA, colorB;  ///< the colours at the centre, and far from it
    std::optional<Colour> middle;
    glm::vec2 centre{0.5f};       ///< from 0 to 1, to the right and up
    float slide = 0.6f;           ///< distance from the centre to `colorB`, as a part of the longer side
    bool radial = true;           ///< false: the gradient goes straight down from the centre
    float width = 0, height = 0;  ///< size for which the gradient is computed; 0: that of the rectangle

    void OnCreate() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(Gradient, Graphic, colorA, colorB, middle, centre, slide, radial, width, height)

private:
    struct Look {
        Colour a, middle, b;
        glm::vec2 size, centre;
        float reach;
        bool radial;
        bool operator==(const Look&) const = default;
    };
    void Paint();

    Look painted{};
    std::shared_ptr<Picture> picture;
};
