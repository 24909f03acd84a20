#pragma once

#include "engine/draw/vector/Path.h"

/// What draws a line along a path.
struct Pen {
    enum class Join { Miter, Round, Bevel };
    enum class Cap { Butt, Round, Square };
    float width = 1;
    Join join = Join::Miter;
    Cap cap = Cap::Butt;
    std::vector<float> dashes;  ///< how far it draws and skips, by turns

    /// The edges of what it leaves, with so many pixels for each of its units. They may overlap, but all wind one way.
    std::vector<Polyline> Trace(const std::vector<Polyline>&, float scale) const;
};
