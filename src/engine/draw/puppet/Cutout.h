#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/draw/Icon.h"

/// A piece of a puppet's drawing. Its pixels are smaller than those of the screen, so that it stays sharp when it is
/// rotated.
class Cutout {
public:
    explicit Cutout(std::shared_ptr<Icon> drawing) : drawing(std::move(drawing)) {}

    const Rect& Box() const { return drawing->Box(); }

    struct Print {
        float density;                    ///< pixels in a unit of the drawing
        Rect box;                         ///< the area of the piece in the drawing
        glm::ivec2 size;                  ///< width and height in pixels
        std::vector<std::uint32_t> dots;  ///< in the format of Packed(), but with the colours multiplied by the opacity
        Rect filled;                      ///< the part of the print outside of which all pixels are transparent
    };
    /// Returns a print that is sharp when a unit of the drawing covers `pixels` pixels of the screen.
    std::shared_ptr<const Print> For(float pixels);
    /// Call this for each new scene. Removes the prints that the last two scenes haven't used. So a battle finds those
    /// of the battle before it, with the menu in between.
    static void AgePrints();

private:
    std::shared_ptr<Icon> drawing;
    std::vector<std::weak_ptr<const Print>> prints;
};
