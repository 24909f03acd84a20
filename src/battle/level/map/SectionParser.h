#pragma once

#include <vector>

#include "battle/level/map/SectionData.h"

class IMapPipeline;
class IMapSource;
class MapInfo;

/// Reads the map of a battle scene. Returns the sections that are played, in their order, and destroys all others.
///
/// Without MapInfo::isVersion2, the sections are children of "[Root]" with names like "[Section 0] - bridge".
/// If several have the same number, they are variants, of which one is played. The exit of a section is an
/// object between it and the section with the next number, or is made from the section's child
/// "SectionWallCollider", or is part of the section.
///
/// With isVersion2, there are slots (see MapItemSection), whose templates are placed one behind the other.
std::vector<SectionData> ParseSections(MapInfo&, const IMapSource&, IMapPipeline&);
