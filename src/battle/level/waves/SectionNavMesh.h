#pragma once

#include "engine/flow/Routine.h"

struct SectionData;

/// Functions that bake the navigation mesh. Only the section where the hero is has one.
namespace MapGenerationUtils {

/// Bakes the mesh at once, into new data. For the section where a battle begins.
void UpdateNavMesh(SectionData&);
/// Bakes the mesh in the background, during several frames. Reuses the mesh data of `prevSection`.
Routine UpdateNavMeshAsync(SectionData& prevSection, SectionData& section);
/// Like UpdateNavMeshAsync(), but starts at the end of this frame.
Routine AsyncUpdateNavMeshWithResultComplete(SectionData& prevSection, SectionData& section);

}  // namespace MapGenerationUtils
