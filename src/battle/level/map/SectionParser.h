#pragma once

#include <vector>

#include "battle/level/map/SectionData.h"

class IMapPipeline;
class IMapSource;
class MapInfo;

/// Reads the map of a battle scene: the sections that are played, in their order. Sections that aren't played are
/// destroyed.
///
/// In one kind of map the sections stand in the scene, below "[Root]", as "[Section 0] - bridge" and so on; several of
/// one number are variants of it. Its exit stands between it and the next number, or is made of its child
/// "SectionWallCollider", or is part of the section. In the other kind there are slots (see MapItemSection), whose
/// templates are laid end to end.
std::vector<SectionData> ParseSections(MapInfo&, const IMapSource&, IMapPipeline&);
