#pragma once

#include <algorithm>
#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <vector>

#include "battle/level/map/MapItemType.h"

/// One thing that stands in a cell of a section.
struct MapItem {
    MapItemType itemType;
    std::string name;
    float angle;
    std::optional<int> level;
    std::optional<int> sawDirection;  ///< in quarter turns; 0 is the direction in which the hero walks
    std::optional<int> sawSize;       ///< length of the saw's rail, in cells
    std::optional<int> sawStartPoint;
    float sawMul;
    std::optional<int> damage;
    int lazerCount, wave;

    /// Leaves the optional members empty when their number is too low to be valid.
    explicit MapItem(MapItemType itemType, std::string name = {}, float angle = 0, int level = 0, int sawDirection = -1,
                     int sawSize = 0, int damage = 0, int sawStartPoint = 0, int lazerCount = 1, float sawMul = 1,
                     int wave = 0)
        : itemType(itemType),
          name(std::move(name)),
          angle(angle),
          level(AtLeast(1, level)),
          sawDirection(AtLeast(0, sawDirection)),
          sawSize(AtLeast(1, sawSize)),
          sawStartPoint(sawStartPoint),
          sawMul(sawMul),
          damage(AtLeast(1, damage)),
          lazerCount(lazerCount),
          wave(wave) {}

private:
    static std::optional<int> AtLeast(int least, int value) {
        return value < least ? std::nullopt : std::optional(value);
    }
};

/// The things in each cell of a section, as `grid[column][row]`. Columns are counted from
/// the left, rows from the entrance.
using MapGrid = std::vector<std::vector<std::vector<MapItem>>>;

/// Whether there is such a thing in the cell. Outside of the section there is none.
inline bool Has(const MapGrid& grid, glm::ivec2 cell, MapItemType type) {
    if (cell.x < 0 || cell.x >= int(grid.size())) return false;
    auto& column = grid[std::size_t(cell.x)];
    return cell.y >= 0 && cell.y < int(column.size()) &&
           std::ranges::count(column[std::size_t(cell.y)], type, &MapItem::itemType) > 0;
}
