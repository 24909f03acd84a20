#pragma once

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

/// The measures of a section. A SectionTemplateScaler beside it fits floor, walls and exit to them.
class SectionTemplate : public Component {
public:
    glm::vec2 size{11, 15.509999f};       ///< across, and along the way
    int topWidth = -1, bottomWidth = -1;  ///< of the sections after and before it; -1: there is none
    int gate = 100;                       ///< no passage is wider
    float camSideOffset = 2;              ///< how much the camera sees beside it

    FIELDS(SectionTemplate, size, topWidth, bottomWidth, gate, camSideOffset)
};

/// Numbers the forms that a section has had.
class SectionTemplateVariant : public Component {
public:
    int version = 0;

    FIELDS(SectionTemplateVariant, version)
};
