#pragma once

#include "engine/data/Type.h"

// The colours of a round button beside the planet. The balance names them for its offers.
enum class CircularWidgetProgColor { Blue, Cyan, Gold, Orange, Purple };
NAMES(CircularWidgetProgColor, Blue, Cyan, Gold, Orange, Purple)
enum class CircularWidgetBgColor { Black, Blue, Cyan, Gold, Orange, Purple };
NAMES(CircularWidgetBgColor, Black, Blue, Cyan, Gold, Orange, Purple)
