#pragma once

#include "battle/level/layout/MapBuilder.h"

struct WorldKit;

/// A plan of what stands in a section, with a letter for each cell. It is drawn as the player sees the section, with
/// the exit at the top. The world determines how each thing looks.
///
///     .  nothing        o  a block       ==  a long block     #  fence       ~  water
///     ^  spikes         !  spikes that rise and sink          T  a trap      *  a mine
///     S  a saw, on its rail of - or |    1 to 4  a laser of so many beams
class SectionPlan : public Component {
public:
    /// Converts the rows into cells. Throws for an unknown letter, rows of different lengths, and a saw without a rail.
    MapBuilder::Section Read() const;
    void Lay(const WorldKit&) const;

private:
    char At(glm::ivec2 cell) const;
    std::optional<MapItem> ItemAt(glm::ivec2 cell) const;
    MapItem SawAt(glm::ivec2 cell) const;

    std::vector<std::string> rows;                  // spaces in them are ignored
    float sawMul = 1;                               // a factor for the speed of the saws
    std::vector<std::shared_ptr<Template>> blocks;  // the only blocks of the world that are used; if empty, all

public:
    FIELDS(SectionPlan, rows, sawMul, blocks)
};
