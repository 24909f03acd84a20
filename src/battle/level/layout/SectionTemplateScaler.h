#pragma once

#include "battle/level/map/SectionTemplate.h"

/// Adapts the floor, walls and exit of a section to its size, and to the sections before and after it.
class SectionTemplateScaler : public Component {
public:
    void OnCreate() override { Sync(); }
    virtual void Sync() = 0;
    /// Adapts the exit, and the walls at both ends of the section, to the widths of the next and the previous section.
    /// Called once these are known.
    virtual void SyncSectionWalls() = 0;

    const SectionTemplate& Measures() const;
    /// The object with the exit's collider, whose children are the pieces of the exit.
    Object& Exit() const;

protected:
    virtual void RebuildSectionWall(glm::vec2 size, int connectWidth, Object& sectionWall) = 0;
    Object& Piece(const std::string& name) const;
};

/// A section whose exit is a row of equal pieces. What its exit has only once, such as a drawbridge, is the child
/// "Gateway".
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

/// A section whose exit is a single door. It also has scenery along its sides, and at the start and the end of the map.
class TavernSectionTemplateScaler : public DefaultSectionTemplateScaler {
public:
    void Sync() override;

    FIELDS(TavernSectionTemplateScaler)

protected:
    void RebuildSectionWall(glm::vec2 size, int connectWidth, Object& sectionWall) override;
};
