#pragma once

#include "engine/flow/Routine.h"

struct SectionData;

/// Bakes the navigation mesh. Only the section where the hero is has one.
namespace MapGenerationUtils {

/// Bakes it at once, into new data: for the section where a battle begins.
void UpdateNavMesh(SectionData&);
/// Bakes it in the background over some frames, into the data of the section that was left.
Routine UpdateNavMeshAsync(SectionData& prevSection, SectionData& section);
/// The same, but starts at the end of this frame.
Routine AsyncUpdateNavMeshWithResultComplete(SectionData& prevSection, SectionData& section);

}  // namespace MapGenerationUtils
