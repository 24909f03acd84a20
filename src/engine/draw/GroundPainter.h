#pragma once

#include "engine/draw/GroundView.h"
#include "engine/draw/Pixels.h"

class Theme;

/// Paints the ground of a section: grass, flowers and hedges. Everything depends on its place in the world alone, so
/// neighbours meet without a seam.
class GroundPainter {
public:
    GroundPainter(const GroundView& ground, glm::vec3 centre, float unit);
    std::shared_ptr<Picture> Paint();
    /// In pixels, with the middle of the section at 0, 0.
    Rect Area() const { return pixels.Area(); }

private:
    struct Bush {
        glm::vec2 at;
        float radius;
        Colour colour;
    };
    glm::vec2 Flatten(glm::vec2 place) const;
    Colour Lit(Colour, glm::vec2 place) const;
    void PaintGrass();
    void PaintPlants();
    void PaintTuft(glm::vec2 at, Colour);
    void PaintFlower(glm::vec2 at, Colour);
    std::vector<Bush> Bushes() const;
    void PaintHedges();
    void PaintBush(const Bush&);

    const Theme& theme;
    const GroundView& ground;
    glm::vec2 centre;  // x and z in the world
    float unit, px;
    glm::vec2 from, to;
    Pixels pixels;
};
