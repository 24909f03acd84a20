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

        /// Returns the colour at a position, interpolated between the four nearest pixels. The centre of the first
        /// pixel is at 0, 0. Returns transparent outside of the print.
        std::uint32_t At(glm::vec2 place) const {
            if (!(place.x >= 0 && place.y >= 0 && place.x < float(size.x - 1) && place.y < float(size.y - 1))) return 0;
            glm::ivec2 fine(place * 256.f);
            auto* upper = &dots[std::size_t((fine.y >> 8) * size.x + (fine.x >> 8))];
            auto* lower = upper + size.x;
            if (upper[0] == lower[1] && upper[1] == lower[0] && upper[0] == upper[1])
                return upper[0];  // this is the usual case, as most pixels are transparent
            auto across = std::uint32_t(fine.x & 255), down = std::uint32_t(fine.y & 255);
            return Blend(Blend(upper[0], upper[1], across), Blend(lower[0], lower[1], across), down);
        }
        /// Returns the opacity of the pixel nearest to a position. It isn't interpolated, which is enough for a shadow.
        std::uint32_t OpacityNear(glm::vec2 place) const {
            glm::ivec2 dot(place + 0.5f);
            bool isInside = dot.x >= 0 && dot.y >= 0 && dot.x < size.x && dot.y < size.y;
            return isInside ? dots[std::size_t(dot.y * size.x + dot.x)] >> 24 : 0;
        }

    private:
        /// Mixes two pixels; `part` is the share of `to`, from 0 to 256. Two channels are computed at a time.
        static std::uint32_t Blend(std::uint32_t from, std::uint32_t to, std::uint32_t part) {
            const std::uint32_t half = 0x00ff00ff, rest = 256 - part;
            return (((from & half) * rest + (to & half) * part) >> 8 & half) |
                   (((from >> 8 & half) * rest + (to >> 8 & half) * part) & ~half);
        }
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
