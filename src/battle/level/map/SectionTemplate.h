#pragma once

#include <glm/glm.hpp>
#include <string>

#include "engine/world/Component.h"

/// A section of any size: fits its floor, its walls and its exit to that, and to the sections before and after it.
class SectionTemplate : public Component {
public:
    glm::vec2 size{11, 15.51f};           ///< across, and along the way
    int topWidth = -1, bottomWidth = -1;  ///< of the sections after and before it; -1: there is none
    int gate = 100;                       ///< no passage is wider
    float camSideOffset = 2;              ///< how much the camera sees beside it

    void OnCreate() override { Sync(); }
    /// Once its neighbours are known.
    void SyncSectionWalls();

private:
    void Sync();
    void UpdateTopBottomWalls(const std::string& kind, int connectWidth, float sign);
    void RebuildSectionWall();
    float Passage(int connectWidth) const;
    Object& Piece(const std::string& name) const;

public:
    FIELDS(SectionTemplate, size, topWidth, bottomWidth, gate, camSideOffset)
};
