#pragma once

#include <functional>
#include <map>

#include "engine/world/Bounds.h"
#include "engine/world/Object.h"

/// Divides the area of a BoxCollider into cells with names like "B3", as on a chessboard. No scene of the game uses it.
class GridOverlay : public Component {
public:
    float stepX = 1, stepZ = 1.41f;
    glm::ivec2 gridSize{0};                      ///< number of columns and rows
    std::map<std::string, glm::vec3> pointsMap;  ///< centre of each cell, by its name

    void Setup();
    void Calculate();  ///< only the first call has an effect
    ::Bounds Bounds() const { return {center, size / 2.f}; }
    void ForByGrid(const std::function<void(int column, int row, glm::vec3 point)>&) const;
    /// Calls the function for the left edge of each column.
    void ForRowsByGrid(const std::function<void(int, float x)>&) const;
    /// Calls the function for the near edge of each row.
    void ForColsByGrid(const std::function<void(int, float z)>&) const;
    /// Writes the name of each cell on the ground.
    void RenderLabels() const;

    void OnCreate() override;

    FIELDS(GridOverlay, stepX, stepZ)

private:
    glm::vec3 center{0}, sizeScaled{0}, size{0};
};
