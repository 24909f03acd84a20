#pragma once

#include "engine/draw/vector/Path.h"

/// The width, joints and ends of a line that is drawn along a path.
struct Pen {
    enum class Join { Miter, Round, Bevel };
    enum class Cap { Butt, Round, Square };
    float width = 1;
    Join join = Join::Miter;
    Cap cap = Cap::Butt;
    std::vector<float> dashes;  ///< alternating lengths of dashes and gaps
    bool operator==(const Pen&) const = default;

    /// Returns the outlines of the line, with `scale` pixels in a unit of its width. They may overlap, but all go
    /// around in the same direction, so that Filler::Rule::NonZero leaves no holes.
    std::vector<Polyline> Trace(const std::vector<Polyline>&, float scale) const;
};
