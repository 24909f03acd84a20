#pragma once

#include <array>
#include <glm/glm.hpp>
#include <set>
#include <utility>

/// The bank around cells of water: it keeps to their straight edges and rounds all corners, so that steps become bays.
/// Cells are counted across and down the screen, on which they are square.
class Shoreline {
public:
    struct Point {
        glm::vec2 at;
        float inside;       ///< distance from the bank, in cells, up to 1; on land below 0
        glm::vec2 outward;  ///< direction from the water to the land, of length 1; zero far from any bank
        float sway;         ///< from -1 to 1, changing smoothly: it makes lines look drawn by hand
    };

    void AddWater(glm::ivec2 cell) { wet.emplace(cell.x, cell.y); }
    bool IsWet(glm::ivec2 cell) const { return wet.contains({cell.x, cell.y}); }
    Point At(glm::vec2) const;

    /// What all points in one column of pixels, or in one row, have in common. Computed once when many points are asked
    /// for.
    struct Line {
        Line(float at, int cell);
        float at;
        int cell;
        std::array<float, 3> share, slope;  ///< weights of the cell before, its own and the next
        std::array<float, 2> waves;
    };
    /// One cell and its neighbours.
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
