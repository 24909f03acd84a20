#pragma once

#include <cstdint>
#include <memory>
#include <tuple>

#include "engine/ui/Visual.h"

class Picture;

/// Beams of light that turn around a point of its rectangle, on real time. A larger rectangle takes longer to paint:
/// let it fill the screen and move the centre, rather than reach beyond the screen.
///
///     Rays: {colour: "#fff2c980", centre: [0.5, 0.62], reach: 0.7}
class Rays : public Graphic {
public:
    int count = 14;
    float speed = 10;        ///< degrees a second, clockwise
    float angle = 0;         ///< degrees by which they are turned now
    glm::vec2 centre{0.5f};  ///< from 0 to 1 across and up
    float reach = 0.5f;      ///< where the beams have faded, as a part of the longer side
    float glow = 0.35f;      ///< the part of their reach in which there is light between the beams, too

    void OnCreate() override;
    void OnFrame() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(Rays, Graphic, count, speed, angle, centre, reach, glow)

private:
    /// What stays the same about a pixel while the beams turn.
    struct Dot {
        std::uint16_t phase;      // its place between two beams, as a part of 65536
        std::uint16_t sharpness;  // pixels from one beam to the next, at this distance from the centre
        std::uint8_t beam, between;
    };
    void Measure(glm::ivec2 size);
    void Paint(glm::ivec2 size, std::uint16_t turned, std::uint32_t light);

    std::tuple<glm::ivec2, glm::vec2, int, float, float> measured;
    std::pair<std::uint16_t, std::uint32_t> painted;
    std::vector<Dot> plan;
    std::shared_ptr<Picture> picture;
};
