#pragma once

#include <array>
#include <glm/glm.hpp>
#include <set>
#include <utility>

/// The bank around cells of water. It follows their straight edges and rounds all corners. Cells are counted from left
/// to right and from top to bottom on the screen, where they are square.
class Shoreline {
public:
    struct Point {
        glm::vec2 at;
        /// Distance from the bank to a point in the water, in cells, at most 1. On land it is negative.
        float inside;
        glm::vec2 outward;  ///< direction from the water to the land, of length 1; zero far from any bank
        float sway;         ///< a smooth random-looking value from -1 to 1, which makes lines look drawn by hand
    };

    void AddWater(glm::ivec2 cell) { wet.emplace(cell.x, cell.y); }
    bool IsWet(glm::ivec2 cell) const { return wet.contains({cell.x, cell.y}); }
    Point At(glm::vec2) const;

    /// Values that all points in one column, or one row, of pixels have in common. They are computed only
    /// once when many points are needed.
    struct Line {
        Line(float at, int cell);
        float at;
        int cell;
        std::array<float, 3> share, slope;  ///< weights of the previous cell, the cell itself and the next one
        std::array<float, 2> waves;
    };
    /// One cell and its eight neighbours.
    class Cell {
    public:
        Cell(const Shoreline&, glm::ivec2);
        Point At(const Line& across, const Line& down) const;

    private:
        float wet[3][3];
    };

private:
    std::set<std::pair<int, int>> wet;
};
