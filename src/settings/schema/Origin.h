#pragma once

#include "engine/data/Type.h"

/// A corner of a rectangle, the middle of a side, or its centre.
enum class Origin { TopLeft, TopCenter, TopRight, Left, Center, Right, BottomLeft, BottomCenter, BottomRight };
NAMES(Origin, TopLeft, TopCenter, TopRight, Left, Center, Right, BottomLeft, BottomCenter, BottomRight)
