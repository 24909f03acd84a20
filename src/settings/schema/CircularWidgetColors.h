#pragma once

#include "engine/data/Type.h"

// The colours of the round buttons beside the menu's planet. Offers in the balance name them.
enum class CircularWidgetProgColor { Blue, Cyan, Gold, Orange, Purple };
NAMES(CircularWidgetProgColor, Blue, Cyan, Gold, Orange, Purple)
enum class CircularWidgetBgColor { Black, Blue, Cyan, Gold, Orange, Purple };
NAMES(CircularWidgetBgColor, Black, Blue, Cyan, Gold, Orange, Purple)
