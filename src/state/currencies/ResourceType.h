#pragma once

#include "engine/data/Type.h"

/// What the counters of the menu count.
enum class ResourceType { Key, Coin, Gem, Energy, MagicParts };
NAMES(ResourceType, Key, Coin, Gem, Energy, MagicParts)
