#pragma once

#include "engine/data/Type.h"

/// What can stand in a cell of a map.
enum class MapItemType {
    Box,
    Fence,
    Water,
    Ability,
    Enemy,
    Player,
    Debug,
    SpikeStatic,
    SpikeDynamic,
    Saw,
    Trap,
    Lazer,
    Mine,
    Tile
};
NAMES(MapItemType, Box, Fence, Water, Ability, Enemy, Player, Debug, SpikeStatic, SpikeDynamic, Saw, Trap, Lazer, Mine,
      Tile)
