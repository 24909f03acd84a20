#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Batch.h"
#include "engine/world/Assets.h"

/// A small picture put together from round shapes, in a square of 100 units, y down. Each shape lies tight around
/// circles, [x, y, radius], like a skin around balls: one is a disc, two a bar, four a box with round corners.
///
///     parts:
///       - {around: [[50, 50, 40]], colour: sun}
///       - {around: [[50, 35, 6], [50, 65, 6]], colour: light, inked: false}
class Icon : public Asset {
public:
    static constexpr float side = 100;

    struct Part {
        std::vector<glm::vec3> around;
        Colour colour;
        float shine = 0.45f;  ///< how much lighter its upper left is
        bool inked = true;    ///< has the outline that all things have
        bool operator==(const Part&) const = default;
        FIELDS(Part, around, colour, shine, inked)
    };
    std::vector<Part> parts;
    int number = -1;  ///< texts may show it as <sprite=number>

    /// As large as fits in the middle of the box, its lines as wide as those of panels.
    void Draw(Batch&, const Rect& box, Colour tint = {}) const;
    void Paint(Batch&, const Rect& square, float inkWidth) const;

    FIELDS(Icon, parts, number)
};
