#pragma once

#include "engine/data/Type.h"

/// The kind of a world, which decides how its ground, objects and colours look.
enum class WorldType { Forest, Cemetery, Suburb, Lava, Winter, Aqua, Nightmare };
NAMES(WorldType, Forest, Cemetery, Suburb, Lava, Winter, Aqua, Nightmare)
