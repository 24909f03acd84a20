#pragma once

#include "battle/level/layout/MapBuilder.h"

struct WorldKit;

/// What stands on the floor of a section, drawn in letters as the player sees it: the exit is at the top. The world
/// says what each thing looks like.
///
///     .  nothing        o  a block       ==  a long block     #  fence       ~  water
///     ^  spikes         !  spikes that rise and sink          T  a trap      *  a mine
///     S  a saw, on its rail of - or |    1 to 4  a laser of so many beams
class SectionPlan : public Component {
public:
    /// Reads the rows into cells. Throws for an unknown letter, rows of different lengths, and a saw without a rail.
    MapBuilder::Section Read() const;
    void Lay(const WorldKit&) const;

private:
    char At(glm::ivec2 cell) const;
    std::optional<MapItem> ItemAt(glm::ivec2 cell) const;
    MapItem SawAt(glm::ivec2 cell) const;

    std::vector<std::string> rows;                  // spaces are ignored
    float sawMul = 1;                               // the speed of its saws
    std::vector<std::shared_ptr<Template>> blocks;  // of the world's blocks only these; empty: all

public:
    FIELDS(SectionPlan, rows, sawMul, blocks)
};
