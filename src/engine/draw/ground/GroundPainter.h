#pragma once

#include "engine/draw/Pixels.h"
#include "engine/draw/ground/GroundView.h"

class Theme;

/// Paints the ground of a section: the floor, its pictures and its banks. Each point only depends on its position in
/// the world, so the pictures of neighbouring parts fit together.
class GroundPainter {
public:
    /// Paints only the part `band` of the ground's area. `unit` is the number of pixels in a unit.
    GroundPainter(const GroundView& ground, glm::vec3 centre, float unit, const Rect& band);
    std::shared_ptr<Picture> Paint();
    /// Returns the area of the whole ground in pixels. The middle of the section is at 0, 0.
    static Rect AreaOf(const GroundView&, float unit);

private:
    glm::vec2 Flatten(glm::vec2 place) const;
    Colour Lit(Colour, glm::vec2 place) const;
    void PaintFloor();
    void PaintHoneycombs();
    void PaintBank(float side);
    void Strew(Batch&, const std::vector<Strewn>&, unsigned salt) const;

    const Theme& theme;
    const GroundView& ground;
    const GroundLook& look;
    glm::vec2 centre;  // position in the world: x and z
    float unit, px;
    glm::vec2 from, to;
    Pixels pixels;
};
