#pragma once

#include "engine/data/Type.h"

/// The type decides which slots a piece of gear fits.
enum class GearType { Hat, Medallion, Ring, Pants, Socks };
NAMES(GearType, Hat, Medallion, Ring, Pants, Socks)

enum class GearQuality { Common, Great, Rare, Epic };
NAMES(GearQuality, Common, Great, Rare, Epic)
