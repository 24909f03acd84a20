#pragma once

#include "battle/level/map/SectionTemplate.h"

/// Adapts the floor, walls and exit of a section to its size, and to the sections before and after it.
class SectionTemplateScaler : public Component {
public:
    void OnCreate() override { Sync(); }
    virtual void Sync() = 0;
    /// Adapts the exit and the end walls, once the widths of the neighbour sections are known.
    virtual void SyncSectionWalls() = 0;

    const SectionTemplate& Measures() const;
    /// The object with the exit's collider, whose children are the pieces of the exit.
    Object& Exit() const;

protected:
    virtual void RebuildSectionWall(glm::vec2 size, int connectWidth, Object& sectionWall) = 0;
    Object& Piece(const std::string& name) const;
};

/// An outdoor section. Its exit is a row of equal pieces. The child "Gateway" contains what the exit has only once.
class DefaultSectionTemplateScaler : public SectionTemplateScaler {
public:
    void Sync() override;
    void SyncSectionWalls() override;

    FIELDS(DefaultSectionTemplateScaler)

protected:
    void RebuildSectionWall(glm::vec2 size, int connectWidth, Object& sectionWall) override;

private:
    void UpdateTopBottomWalls(glm::vec2 size, const std::string& kind, int connectWidth, float sign);
};

/// An indoor section. Its exit is a single door, and it has scenery along its sides and at its ends.
class TavernSectionTemplateScaler : public DefaultSectionTemplateScaler {
public:
    void Sync() override;

    FIELDS(TavernSectionTemplateScaler)

protected:
    void RebuildSectionWall(glm::vec2 size, int connectWidth, Object& sectionWall) override;
};
