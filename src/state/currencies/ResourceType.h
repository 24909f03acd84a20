#pragma once

#include "engine/data/Type.h"

/// The resources that the menu's counters show.
enum class ResourceType { Key, Coin, Gem, Energy, MagicParts };
NAMES(ResourceType, Key, Coin, Gem, Energy, MagicParts)
