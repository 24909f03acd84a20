#pragma once

#include "engine/data/Type.h"

/// A point of a rectangle, as on a compass.
enum class Origin { TopLeft, TopCenter, TopRight, Left, Center, Right, BottomLeft, BottomCenter, BottomRight };
NAMES(Origin, TopLeft, TopCenter, TopRight, Left, Center, Right, BottomLeft, BottomCenter, BottomRight)
