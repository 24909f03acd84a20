#pragma once

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

/// The dimensions of a section, to which its SectionTemplateScaler adapts floor, walls and exit.
class SectionTemplate : public Component {
public:
    glm::vec2 size{11, 15.509999f};       ///< width, and length in the direction in which the hero walks
    int topWidth = -1, bottomWidth = -1;  ///< widths of the next and of the previous section; -1: there is none
    int gate = 100;                       ///< the passages to the next and the previous section aren't wider than this
    float camSideOffset = 2;              ///< how much wider the view is than the section, in units

    FIELDS(SectionTemplate, size, topWidth, bottomWidth, gate, camSideOffset)
};

/// The version of a section's design. No scene of the game uses it.
class SectionTemplateVariant : public Component {
public:
    int version = 0;

    FIELDS(SectionTemplateVariant, version)
};
