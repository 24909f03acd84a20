#pragma once

#include <array>
#include <memory>
#include <optional>

#include "engine/ui/Visual.h"

class Picture;

/// A background of colours that run into each other. It may be as large as the screen, and is cheap to change in each
/// frame.
///
///     Gradient: {colorA: light, middle: button, colorB: shade, centre: [0.5, 0.62], slide: 0.7}
///     Gradient: {colorA: blue, colorB: quiet, radial: false, centre: [0.5, 1], slide: 1}
class Gradient : public Graphic {
public:
    Colour colorA, colorB;  ///< at the centre, and far from it
    std::optional<Colour> middle;
    glm::vec2 centre{0.5f};       ///< from 0 to 1 across and up
    float slide = 0.6f;           ///< how far `colorB` lies from the centre, as a part of the longer side
    bool radial = true;           ///< else it runs down from the centre
    float width = 0, height = 0;  ///< the size that it is laid out for; 0: its own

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
