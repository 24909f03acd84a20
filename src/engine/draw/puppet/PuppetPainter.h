#pragma once

#include <vector>

#include "engine/draw/models/Sprites.h"
#include "engine/draw/puppet/PuppetLayout.h"

/// Paints a puppet in one stance: its pieces, the shadow of each piece on those behind it, and an outline around the
/// whole figure.
class PuppetPainter {
public:
    /// `unit` is the number of pixels in a unit, `line` the width of the outline in pixels. The point between the
    /// puppet's feet is at 0, 0.
    PuppetPainter(const Model&, const Stance&, float unit, float line);
    Sprite Paint();

private:
    Rect AroundAll() const;
    void Lay(const LaidPiece&);
    /// Returns the distance from the figure for each pixel.
    std::vector<float> Distances() const;
    void Recolour();
    Colour Dyed(Colour) const;
    void InkAround();
    /// Returns the picture without the transparent pixels at its sides.
    Sprite Trimmed();

    const Model& model;
    const Stance& stance;
    float unit, line;
    float rim;    // width of the white line around the outline
    float reach;  // of all lines together: a thin dark one around the white line shows it on snow, too
    std::vector<LaidPiece> pieces;
    Rect area;  // the painted area, in whole pixels
    glm::ivec2 size;
    std::vector<std::uint32_t> dots;   // colours multiplied by their opacity
    std::vector<std::uint8_t> ground;  // opacity of the last piece at each pixel, for pieces that are `printed` on it
};
