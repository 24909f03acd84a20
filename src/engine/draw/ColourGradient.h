#pragma once

#include <vector>

#include "engine/draw/Colour.h"

/// One colour of a gradient: `[{at: 0, colour: white}, {at: 1, colour: "#ff2d6f"}]`.
struct ColourStop {
    float at = 0;
    Colour colour;
    FIELDS(ColourStop, at, colour)
};
using ColourGradient = std::vector<ColourStop>;

/// Returns the colour at a position, interpolated between two stops. Before the first stop and after the last one, it
/// is the colour of that stop; white if there are none.
inline Colour ColourAt(const ColourGradient& stops, float at) {
    if (stops.empty()) return {};
    if (at <= stops.front().at) return stops.front().colour;
    for (std::size_t i = 1; i < stops.size(); ++i) {
        auto &from = stops[i - 1], &to = stops[i];
        if (at < to.at) return Mix(from.colour, to.colour, (at - from.at) / (to.at - from.at));
    }
    return stops.back().colour;
}
