/*
 * Checks whether a world has what water by shader needs, and converts cells to positions in a
 * section.
 */
#include "battle/level/layout/MapBuilder.h"

#include "battle/level/map/WorldStyle.h"

bool MapBuilder::BuildContext::RenderWaterByShader() const {
    return WorldObjects && WorldObjects->waterTex && WorldObjects->tiles;
}

glm::vec3 MapBuilder::Section::CalculatePosition(int x, int y) const {
    // With both sizes 7 by 9, cell 3, 4 lies at the origin and cell 0, 0 at x -3, z -5.64.
    glm::vec2 middle{float(OutsideSize.x) / 2, float(Size.y) - float(OutsideSize.y) / 2};
    glm::vec2 cells = glm::vec2(x, y) + 0.5f - middle;
    return {cells.x * xSizeMultiplicator, 0, cells.y * zSizeMultiplicator};
}
