#pragma once

#include <glm/glm.hpp>

#include "engine/data/Type.h"

/// The position of a widget or text inside a larger area.
enum class Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
NAMES(Align, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

/// Returns the position as numbers from 0 to 1, from the left and from the bottom.
inline glm::vec2 PartOf(Align align) {
    return {float(int(align) % 3) / 2, 1 - float(int(align) / 3) / 2};
}
