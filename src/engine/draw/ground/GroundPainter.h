#pragma once

#include "engine/draw/Pixels.h"
#include "engine/draw/ground/GroundView.h"

class Theme;

/// Paints the ground of a section: its floor, what lies on it, and its banks. How a spot looks depends only on its
/// place in the world, so neighbouring pictures join without a seam.
class GroundPainter {
public:
    /// Paints only the part `band` of the ground's area, with `unit` pixels in a unit.
    GroundPainter(const GroundView& ground, glm::vec3 centre, float unit, const Rect& band);
    std::shared_ptr<Picture> Paint();
    /// The area of the whole ground in pixels, with the middle of the section at 0, 0.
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
    glm::vec2 centre;  // x and z in the world
    float unit, px;
    glm::vec2 from, to;
    Pixels pixels;
};
