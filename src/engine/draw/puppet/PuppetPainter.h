#pragma once

#include <vector>

#include "engine/draw/models/Sprites.h"
#include "engine/draw/puppet/PuppetLayout.h"

/// Paints a puppet in one stance: its pieces, the shadow that each throws on those behind it, and one line of ink
/// around them all.
class PuppetPainter {
public:
    /// `unit` pixels are a unit, and the outline is `line` pixels wide. The point between the puppet's feet is 0, 0.
    PuppetPainter(const Model&, const Stance&, float unit, float line);
    Sprite Paint();

private:
    Rect AroundAll() const;
    void Lay(const LaidPiece&);
    /// How far each pixel near the figure is from it.
    std::vector<float> Distances() const;
    void Recolour();
    Colour Dyed(Colour) const;
    void InkAround();
    /// Cuts off what is transparent all around.
    Sprite Trimmed();

    const Model& model;
    const Stance& stance;
    float unit, line;
    std::vector<LaidPiece> pieces;
    Rect area;  // in whole pixels
    glm::ivec2 size;
    std::vector<std::uint32_t> dots;   // each already multiplied by its opacity
    std::vector<std::uint8_t> ground;  // the last piece's opacity at each pixel, for a piece that is printed on it
};
