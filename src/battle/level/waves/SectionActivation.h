#pragma once

#include <functional>

#include "engine/flow/Routine.h"

class ArenaCamera;
class Enemy;
class Object;
struct SectionData;

/// An enemy comes into play.
struct EnemySpawnData {
    Enemy& enemy;
    Object& source;  ///< the cloud that it comes out of, or itself
};

/// How a section and its waves come to life. The routines belong to `map`, and end with the battle.
namespace MapGenerationUtils {

/// Makes the enemies for which the section has places, as strong as the balance says, and switches them off.
void PlaceEnemies(SectionData&);
/// What lies there waits for the hero to come.
void HideDrops(SectionData&);

/// The section becomes the one where the fight is. The first one, and with `forceSync` any, is all there when the call
/// returns; in the others everything comes out of clouds while the ground is baked. `onComplete` is called then.
void ActivateSection(RoutineOwner& map, SectionData* prevSection, SectionData& section, ArenaCamera&,
                     std::function<void()> onComplete, bool forceSync);

/// The current waves come out of clouds, two enemies a frame, once the ground is ready for them.
Routine ActivateEnemyWave(RoutineOwner& map, SectionData& section, std::function<bool()> isNavMeshReady);

}  // namespace MapGenerationUtils
