#pragma once

#include "engine/data/Type.h"

/// The look of a world: its ground, its props, its colours.
enum class WorldType { Forest, Cemetery, Suburb, Lava, Winter, Aqua, Nightmare };
NAMES(WorldType, Forest, Cemetery, Suburb, Lava, Winter, Aqua, Nightmare)
