#pragma once

#include <functional>

#include "engine/flow/Routine.h"

class ArenaCamera;
class Enemy;
class Object;
struct SectionData;

/// Published when an enemy comes into play.
struct EnemySpawnData {
    Enemy& enemy;
    Object& source;  ///< the cloud that it comes out of, or itself
};

/// Brings a section and its waves into play. The routines belong to `map`, and end with the battle.
namespace MapGenerationUtils {

/// Makes the enemies for which the section has places, as strong as the balance says, and disables them.
void PlaceEnemies(SectionData&);
/// Hides the section's drops until the hero comes.
void HideDrops(SectionData&);

/// Makes a section the active one. The first section, and with `forceSync` any, is complete when the call returns; in
/// others, everything comes out of clouds while the navigation mesh is baked. `onComplete` is called when all is there.
void ActivateSection(RoutineOwner& map, SectionData* prevSection, SectionData& section, ArenaCamera&,
                     std::function<void()> onComplete, bool forceSync);

/// Lets the enemies of the current waves come out of clouds, two a frame, once the navigation mesh is ready.
Routine ActivateEnemyWave(RoutineOwner& map, SectionData& section, std::function<bool()> isNavMeshReady);

}  // namespace MapGenerationUtils
