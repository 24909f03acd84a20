#pragma once

#include "engine/draw/vector/Path.h"

/// How a line is drawn along a path.
struct Pen {
    enum class Join { Miter, Round, Bevel };
    enum class Cap { Butt, Round, Square };
    float width = 1;
    Join join = Join::Miter;
    Cap cap = Cap::Butt;
    std::vector<float> dashes;  ///< lengths of dashes and gaps, in turn

    /// The outlines of the drawn line, with `scale` pixels for each unit of the width. They may overlap, but all run in
    /// the same direction.
    std::vector<Polyline> Trace(const std::vector<Polyline>&, float scale) const;
};
