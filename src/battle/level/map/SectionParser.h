#pragma once

#include <vector>

#include "battle/level/map/SectionData.h"

class IMapPipeline;
class IMapSource;
class MapInfo;

/// Reads the map of a battle scene: the sections that are played, in their order. Sections that aren't played are
/// destroyed.
///
/// Without MapInfo::isVersion2, the sections stand in the scene, below "[Root]", as "[Section 0] - bridge" and so on;
/// several of one number are variants. The exit of a section stands between it and the next number, or is made of its
/// child "SectionWallCollider", or is part of the section. With isVersion2 there are slots (see MapItemSection), whose
/// templates are laid end to end.
std::vector<SectionData> ParseSections(MapInfo&, const IMapSource&, IMapPipeline&);
