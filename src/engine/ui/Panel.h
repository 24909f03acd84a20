#pragma once

#include <array>

#include "engine/draw/Batch.h"

/// How a panel looks: an ink line, a darker foot, and a face whose colour runs down. Lengths are in canvas units.
struct PanelLook {
    float radius = 0, outline = 0, foot = 0;
    Colour top, bottom, footColour, ink;

    void Draw(Batch&, const Rect& box, float opacity) const;
    void Paint(Batch&, Rect box, float unit) const;
    bool operator<(const PanelLook& other) const { return Key() < other.Key(); }

private:
    std::array<float, 19> Key() const;
};
