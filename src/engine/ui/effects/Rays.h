#pragma once

#include <cstdint>
#include <memory>
#include <tuple>

#include "engine/ui/Visual.h"

class Picture;

/// Beams of light that rotate around a point of the rectangle, in real time. The time for painting depends on the size
/// of the rectangle, so don't make it larger than the screen; change `centre` instead.
///
///     Rays: {colour: "#fff2c980", centre: [0.5, 0.62], reach: 0.7}
class Rays : public Graphic {
public:
    int count = 14;
    float speed = 10;        ///< rotation in degrees a second, clockwise
    float angle = 0;         ///< current rotation in degrees
    glm::vec2 centre{0.5f};  ///< from 0 to 1, to the right and up
    float reach = 0.5f;      ///< distance at which the beams end, as a part of the longer side
    float glow = 0.35f;      ///< the part of `reach` within which there is light between the beams, too

    void OnCreate() override;
    void OnFrame() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(Rays, Graphic, count, speed, centre, reach, glow)

private:
    /// Values of a pixel that don't change while the beams rotate.
    struct Dot {
        std::uint16_t phase;      // position between two beams; 65536 is the next beam
        std::uint16_t sharpness;  // distance between two beams in pixels, this far from the centre
        std::uint8_t beam, between;
    };
    void Measure(glm::ivec2 size);
    void Paint(glm::ivec2 size, std::uint16_t turned, std::uint32_t light);

    std::tuple<glm::ivec2, glm::vec2, int, float, float> measured;
    std::pair<std::uint16_t, std::uint32_t> painted;
    std::vector<Dot> plan;
    std::shared_ptr<Picture> picture;
};
