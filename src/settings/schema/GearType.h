#pragma once

#include "engine/data/Type.h"

/// Decides which slots a piece of gear goes into.
enum class GearType { Hat, Medallion, Ring, Pants, Socks };
NAMES(GearType, Hat, Medallion, Ring, Pants, Socks)

enum class GearQuality { Common, Great, Rare, Epic };
NAMES(GearQuality, Common, Great, Rare, Epic)
