#pragma once

#include "battle/level/layout/MapItem.h"

/// Chooses the tile of the water sheet that joins a cell with the water around it.
struct WaterIndexCalculator {
    static constexpr int columns = 11;

    /// One bit for each neighbour with water: a key of Constants::waterSpriteMapping.
    static int GetScore(const MapGrid&, int col, int row);
    static int GetWaterSpriteIndex(const MapGrid&, glm::ivec2 atPoint);
};
