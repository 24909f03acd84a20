#pragma once

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

class Ability;

/// The dimensions of a section, to which its SectionTemplateScaler adapts floor, walls and exit. Also tells what
/// happens when few of its enemies are left.
class SectionTemplate : public Component {
public:
    static constexpr float usualPatience = 10;
    glm::vec2 size{11, 15.509999f};       ///< width, and length in the direction in which the hero walks
    int topWidth = -1, bottomWidth = -1;  ///< widths of the next and of the previous section; -1: there is none
    int gate = 100;                       ///< the passages to the next and the previous section aren't wider than this
    float camSideOffset = 2;              ///< how much wider the view is than the section, in units
    int nextWaveAt = 0;                   ///< the next wave comes as soon as so few enemies are left
    float patience = usualPatience;       ///< after so many seconds it comes although more are left
    int lastOnesAt = 0;                   ///< so few enemies of the last wave get the state `lastOnes`
    std::shared_ptr<Ability> lastOnes;    ///< makes them come to the hero, so that he needn't chase them

    FIELDS(SectionTemplate, size, topWidth, bottomWidth, gate, camSideOffset, nextWaveAt, patience, lastOnesAt,
           lastOnes)
};

/// The version of a section's design. No scene of the game uses it.
class SectionTemplateVariant : public Component {
public:
    int version = 0;

    FIELDS(SectionTemplateVariant, version)
};
