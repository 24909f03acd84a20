/*
 * Scores the water around a cell as a sum of bits, and looks up the picture's column and row for
 * that score.
 */
#include "battle/level/layout/WaterIndexCalculator.h"

#include "core/Constants.h"

int WaterIndexCalculator::GetScore(const MapGrid& grid, int col, int row) {
    static constexpr glm::ivec2 clockwise[]{{-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}};
    auto wet = [&](int x, int y) { return Has(grid, {col + x, row + y}, MapItemType::Water); };
    int score = 0, bit = 1;
    for (auto to : clockwise) {
        bool isCorner = to.x != 0 && to.y != 0;
        // Water at {0, 1} and {1, 0} scores 2 + 8 = 10; water at {1, 1} then adds 4, as both cells
        // beside it are wet.
        if (wet(to.x, to.y) && (!isCorner || (wet(to.x, 0) && wet(0, to.y)))) score += bit;
        bit *= 2;
    }
    return score;
}

int WaterIndexCalculator::GetWaterSpriteIndex(const MapGrid& grid, glm::ivec2 atPoint) {
    glm::ivec2 cell = Constants::waterSpriteMapping.at(GetScore(grid, atPoint.x, atPoint.y));
    return cell.x + cell.y * columns;
}
