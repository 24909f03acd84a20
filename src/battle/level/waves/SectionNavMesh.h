#pragma once

#include "engine/flow/Routine.h"

struct SectionData;

/// Only the section where the hero is has ground that enemies can walk on.
namespace MapGenerationUtils {

/// Bakes it at once, into new data: for the section where a battle begins.
void UpdateNavMesh(SectionData&);
/// Bakes it beside the frames, into the data of the section that was left.
Routine UpdateNavMeshAsync(SectionData& prevSection, SectionData& section);
/// The same from the end of this frame on.
Routine AsyncUpdateNavMeshWithResultComplete(SectionData& prevSection, SectionData& section);

}  // namespace MapGenerationUtils
