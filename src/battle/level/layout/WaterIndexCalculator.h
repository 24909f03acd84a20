#pragma once

#include "battle/level/layout/MapItem.h"

/// Chooses the picture for a cell of water, which depends on the cells of water around it.
struct WaterIndexCalculator {
    static constexpr int columns = 11;

    /// A number with one bit for each neighbour cell that has water; a diagonal one counts only if both cells between
    /// have water too. It is a key of Constants::waterSpriteMapping.
    static int GetScore(const MapGrid&, int col, int row);
    static int GetWaterSpriteIndex(const MapGrid&, glm::ivec2 atPoint);
};
