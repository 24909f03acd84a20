#pragma once

#include <functional>
#include <map>

#include "engine/world/Bounds.h"
#include "engine/world/Object.h"

/// Divides the ground of the box beside it into cells with names, like a chessboard: "B3". No scene of the game uses
/// it.
class GridOverlay : public Component {
public:
    float stepX = 1, stepZ = 1.41f;
    glm::ivec2 gridSize{0};                      ///< columns, rows
    std::map<std::string, glm::vec3> pointsMap;  ///< the middle of each cell

    void Setup();
    void Calculate();  ///< only the first call counts
    ::Bounds Bounds() const { return {center, size / 2.f}; }
    void ForByGrid(const std::function<void(int column, int row, glm::vec3 point)>&) const;
    /// Visits the left edges of the columns, along a row.
    void ForRowsByGrid(const std::function<void(int, float x)>&) const;
    /// Visits the near edges of the rows, along a column.
    void ForColsByGrid(const std::function<void(int, float z)>&) const;
    /// Writes the names on the ground.
    void RenderLabels() const;

    void OnCreate() override;

    FIELDS(GridOverlay, stepX, stepZ)

private:
    glm::vec3 center{0}, sizeScaled{0}, size{0};
};
