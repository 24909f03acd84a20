#pragma once

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

/// The measures of a section. A SectionTemplateScaler beside it fits floor, walls and exit to them.
class SectionTemplate : public Component {
public:
    glm::vec2 size{11, 15.509999f};       ///< width, and length in the walking direction
    int topWidth = -1, bottomWidth = -1;  ///< of the sections after and before this one; -1: there is none
    int gate = 100;                       ///< the greatest width of a passage
    float camSideOffset = 2;              ///< how much the camera shows beside it, in units

    FIELDS(SectionTemplate, size, topWidth, bottomWidth, gate, camSideOffset)
};

/// The version of a section's design. No scene of the game uses it.
class SectionTemplateVariant : public Component {
public:
    int version = 0;

    FIELDS(SectionTemplateVariant, version)
};
